#include "engine/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <unordered_map>
#include <vector>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Texture.h"

namespace {
struct Typeface {
    const char* file; // below "fonts/" of the package, or else below the system's font folder
    float boldness;   // how much thicker its strokes are drawn, in font sizes
};

constexpr Typeface Typefaces[] = {
    {"quicksand/Quicksand-Bold.ttf", 0},
    {"wqy/wqy-microhei.ttc", 0.052f},
    {"dejavu/DejaVuSans-Bold.ttf", 0},
    {"ancient-scripts/Symbola_hint.ttf", 0.012f},
};
constexpr const char* SystemFonts = "/usr/share/fonts/truetype/";
// Chinese characters have many strokes in little room.
constexpr float ChineseBoldness = 0.024f;
constexpr char32_t FirstChinese = 0x2E80;

constexpr int PageSide = 1024;
constexpr int MaxPages = 12;
constexpr float MaxPixelSize = 600;
constexpr Color Blank{255, 255, 255, 0}; // white, so that smoothing leaves no dark fringe

bool isInvisible(char32_t c) {
    return (c < 0x20 && c != U'\t') || (c >= 0x200B && c <= 0x200F) || (c >= 0xFE00 && c <= 0xFE0F) || c == 0xFEFF;
}

struct Source {
    FT_Face face = nullptr;
    FT_UInt index = 0;
    float boldness = 0;
    float advance = 0;
};

class Faces {
public:
    Faces() {
        if (FT_Init_FreeType(&_library) != 0) {
            logError("[Font] FreeType did not start");
            return;
        }
        for (const Typeface& typeface : Typefaces) open(typeface);
    }
    Faces(const Faces&) = delete;
    ~Faces() { FT_Done_FreeType(_library); }

    const Source& source(char32_t character) {
        auto [entry, isNew] = _sources.try_emplace(character);
        if (isNew && !isInvisible(character)) entry->second = lookUp(character == U'\t' ? U' ' : character);
        return entry->second;
    }

    // Null if there is nothing to draw; the caller frees it.
    FT_Glyph render(const Source& source, float pixelSize, float rim) const {
        FT_Face face = source.face;
        FT_Glyph glyph = nullptr;
        if (!face || FT_Set_Char_Size(face, 0, std::lround(pixelSize * 64), 72, 72) != 0) return nullptr;
        if (FT_Load_Glyph(face, source.index, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING) != 0) return nullptr;
        FT_Outline_Embolden(&face->glyph->outline, std::lround(source.boldness * pixelSize * 64));
        if (FT_Get_Glyph(face->glyph, &glyph) != 0) return nullptr;
        if (rim > 0) grow(glyph, rim);
        if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) return glyph;
        FT_Done_Glyph(glyph);
        return nullptr;
    }

private:
    void open(const Typeface& typeface) {
        const std::string file = typeface.file;
        const std::string path = Files::find("fonts/" + file).value_or(SystemFonts + file);
        FT_Face face = nullptr;
        if (FT_New_Face(_library, path.c_str(), 0, &face) != 0 || !FT_IS_SCALABLE(face)) {
            logError("[Font] cannot read {}", path);
            return;
        }
        _faces.push_back({.face = face, .boldness = typeface.boldness});
    }

    // A character that no typeface has is shown as the first typeface's empty box.
    Source lookUp(char32_t character) const {
        if (_faces.empty()) return {.advance = 0.5f};
        Source found = _faces.front();
        for (const Source& candidate : _faces) {
            if (const FT_UInt index = FT_Get_Char_Index(candidate.face, character)) {
                found = candidate;
                found.index = index;
                break;
            }
        }
        if (character >= FirstChinese) found.boldness = std::min(found.boldness, ChineseBoldness);
        if (FT_Load_Glyph(found.face, found.index, FT_LOAD_NO_SCALE) == 0) {
            found.advance = static_cast<float>(found.face->glyph->metrics.horiAdvance) / found.face->units_per_EM;
        }
        if (found.advance > 0 && character < FirstChinese) found.advance += found.boldness * 0.8f;
        return found;
    }

    void grow(FT_Glyph& glyph, float rim) const {
        FT_Stroker stroker = nullptr;
        if (FT_Stroker_New(_library, &stroker) != 0) return;
        FT_Stroker_Set(stroker, std::lround(rim * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }

    FT_Library _library = nullptr;
    std::vector<Source> _faces;
    std::unordered_map<char32_t, Source> _sources;
};

// Packs glyphs in rows. When it has grown too large it starts afresh; labels keep the pages they show.
struct Atlas {
    Glyph add(const FT_BitmapGlyphRec& rendered) {
        const FT_Bitmap& bitmap = rendered.bitmap;
        const int width = static_cast<int>(bitmap.width);
        const int height = static_cast<int>(bitmap.rows);
        if (width == 0 || height == 0 || std::max(width, height) + 2 > PageSide) return {};

        Image patch = Image::filled(width + 2, height + 2, Blank);
        for (int row = 0; row < height; ++row) {
            for (int column = 0; column < width; ++column) {
                patch.at(column + 1, row + 1).a = bitmap.buffer[row * bitmap.pitch + column];
            }
        }
        makeRoom(patch.width, patch.height);
        page->update(x, y, patch);
        const Glyph glyph{page, {x, y, patch.width, patch.height}, {rendered.left - 1, rendered.top - height - 1}};
        x += patch.width;
        rowHeight = std::max(rowHeight, patch.height);
        return glyph;
    }

    void makeRoom(int width, int height) {
        if (x + width > PageSide) {
            x = 0;
            y += std::exchange(rowHeight, 0);
        }
        if (page && y + height <= PageSide) return;
        if (++pages > MaxPages) {
            glyphs.clear();
            pages = 1;
        }
        page = std::make_shared<Texture>(Image::filled(PageSide, PageSide, Blank));
        x = y = rowHeight = 0;
    }

    std::unordered_map<uint64_t, Glyph> glyphs;
    std::shared_ptr<Texture> page;
    int pages = 0;
    int x = 0;
    int y = 0;
    int rowHeight = 0;
};

// Sizes that differ by less than a quarter pixel share their glyphs.
uint64_t quarters(float pixels) {
    return static_cast<uint64_t>(std::lround(std::clamp(pixels, 0.f, MaxPixelSize) * 4));
}
} // namespace

float Font::advance(char32_t character, char32_t next) {
    Faces& faces = Modules::lasting<Faces>();
    const Source& left = faces.source(character);
    const Source& right = faces.source(next);
    FT_Vector kerning{};
    if (!left.face || left.face != right.face) return left.advance;
    FT_Get_Kerning(left.face, left.index, right.index, FT_KERNING_UNSCALED, &kerning);
    return left.advance + static_cast<float>(kerning.x) / left.face->units_per_EM;
}

Glyph Font::glyph(char32_t character, float pixelSize, float rim) {
    if (!(pixelSize >= 1)) return {};
    Atlas& atlas = Modules::lasting<Atlas>();
    const uint64_t key = character | quarters(pixelSize) << 32 | quarters(rim) << 48;
    if (const auto found = atlas.glyphs.find(key); found != atlas.glyphs.end()) return found->second;

    Faces& faces = Modules::lasting<Faces>();
    Glyph glyph;
    if (FT_Glyph rendered = faces.render(faces.source(character), quarters(pixelSize) / 4.f, quarters(rim) / 4.f)) {
        glyph = atlas.add(*reinterpret_cast<FT_BitmapGlyph>(rendered));
        FT_Done_Glyph(rendered);
    }
    return atlas.glyphs[key] = glyph;
}
