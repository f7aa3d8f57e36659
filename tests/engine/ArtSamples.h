// Small files of every kind that the engine's animated nodes read, and a fixture that lays them out.
#pragma once

#include "engine/Files.h"
#include "tests/support/StageTest.h"

namespace ArtSamples {

inline constexpr std::string_view Atlas = "page colours.png\nred 2 2 6 6\ngreen 12 2 6 6\n";

inline constexpr std::string_view SkeletonJson = R"({
  "bones": [{"name": "root"}, {"name": "arm", "parent": "root", "x": 50}, {"name": "tip", "parent": "arm", "x": 20}],
  "slots": [{"name": "weapon", "bone": "arm", "attachment": "hand"}],
  "skins": {"default": {"weapon": {"glove": {"region": "green", "width": 20, "height": 20}}},
            "normal": {"weapon": {"hand": {"region": "red", "width": 20, "height": 20}}},
            "fat": {"weapon": {"hand": {"region": "green", "width": 60, "height": 60}}}},
  "animations": {
    "swing": {"bones": {"arm": {"rotate": [[0, 0], [1, 90]]}}},
    "lift": {"duration": 0.5, "bones": {"arm": {"translate": [[0, 0, 100, "step"], [0.4, 0, 200]], "scale": [[0, 2, 2]]}}},
    "blink": {"slots": {"weapon": {"attachment": [[0, "glove"], [0.5, null]], "color": [[0, 255, 128, 255, 255]]}}}}})";

// The top row: the four-colored tile as it is, mirrored, turned clockwise, and mirrored along its diagonal.
inline constexpr std::string_view Map =
    R"(<map orientation="orthogonal" width="4" height="2" tilewidth="20" tileheight="20">
  <tileset firstgid="1" source="../art/tiles.tsx"/>
  <layer name="floor"><data encoding="csv">1,2147483649,2684354561,536870913,
    0,0,0,99</data></layer>
  <layer name="ground" visible="0"><data encoding="csv">0,0,0,0,1,1,1,1</data></layer>
  <objectgroup name="item">
    <object name="gun" type="10002" x="5" y="10" width="8" height="6"><properties><property name="ID" value="7"/></properties></object>
    <object name="bush" gid="1" x="20" y="10" width="20" height="20"/>
  </objectgroup></map>)";

inline constexpr std::string_view Tileset = R"(<tileset tilewidth="20" tileheight="20"><image source="colours.png"/>
  <tile id="0"><properties><property name="kind" value="grass"/></properties></tile></tileset>)";

inline constexpr std::string_view Emitter = R"(<plist><dict><key>count</key><integer>30</integer>
  <key>life</key><real>1</real><key>duration</key><real>2</real><key>free</key><integer>1</integer>
  <key>speed</key><real>0</real><key>startSize</key><real>30</real><key>endSize</key><real>30</real>
  <key>startColor</key><string>#ff0000ff</string><key>endColor</key><string>#ff0000ff</string></dict></plist>)";

// Both lie on the four-colored picture.
inline constexpr std::string_view Sheet = R"(<plist><dict><key>frames</key><dict>
  <key>red.png</key><dict><key>frame</key><string>{{0,0},{10,10}}</string></dict>
  <key>all.png</key><dict><key>frame</key><string>{{0,0},{20,20}}</string></dict></dict></dict></plist>)";

inline constexpr std::string_view BitmapFont = R"(info size=10
common lineHeight=12
page id=0 file="colours.png"
char id=49 x=0 y=0 width=10 height=10 xoffset=0 yoffset=2 xadvance=12 page=0
char id=50 x=10 y=0 width=10 height=10 xoffset=1 yoffset=0 xadvance=12 page=0
kerning first=49 second=50 amount=3
)";

} // namespace ArtSamples

class ArtSamplesTest : public StageTest {
protected:
    ArtSamplesTest() {
        Files::addSearchPath(Files::writableFolder(), true);
        Files::write("art/figure.atlas", ArtSamples::Atlas);
        Files::write("art/figure.json", ArtSamples::SkeletonJson);
        Files::write("art/tiles.tsx", ArtSamples::Tileset);
        Files::write("maps/room.tmx", ArtSamples::Map);
        Files::write("art/trail.plist", ArtSamples::Emitter);
        // Red and green above, blue and yellow below.
        Image image = Image::filled(20, 20, Colors::Red);
        for (int y = 0; y < 20; ++y) {
            for (int x = 0; x < 20; ++x) {
                image.at(x, y) =
                    y < 10 ? (x < 10 ? Colors::Red : Colors::Green) : (x < 10 ? Colors::Blue : Colors::Yellow);
            }
        }
        image.savePng(Files::writableFolder() + "art/colours.png");
    }
};
