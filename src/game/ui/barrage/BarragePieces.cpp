#include "game/ui/barrage/BarragePieces.h"

#include <charconv>

#include "app/utility/TextTools.h"
#include "varogame/RichLabel.h"

BarragePieces::BarragePieces(std::string_view text) : _text(text), _pieces(splitAll(text, '#')) {
    std::erase(_pieces, "");
}

const std::string& BarragePieces::Word(size_t number) {
    static const std::string None;
    if (number <= _pieces.size()) return _pieces[number - 1];
    Break();
    return None;
}

std::string BarragePieces::Name(size_t number) { return RichLabel::escape(Word(number)); }

int64_t BarragePieces::Number(size_t number) {
    const std::string& word = Word(number);
    int64_t value = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    if (error == std::errc() && end == word.data() + word.size()) return value;
    Break();
    return 0;
}

std::string BarragePieces::Typed() {
    const size_t name = _text.find('#');
    const size_t sex = name == _text.npos ? name : _text.find('#', name + 1);
    if (sex != _text.npos && sex + 1 < _text.size()) return _text.substr(sex + 1);
    Break();
    return {};
}

std::string BarragePieces::All() const { return RichLabel::escape(_text); }
