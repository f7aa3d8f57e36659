#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"

#include <string>

#include "app/utility/Sound.h"
#include "game/esc/components/Launchers.h"
#include "game/prefab/bullet/anim/BulletId.h"

namespace {

struct Row {
    int id;
    std::string_view show;
    std::string_view explosion;
    std::string_view hit;
};

constexpr Row Sounds[]{
    {1, "bullet_show_10002.wav"},
    {2, "bullet_show_10003.wav"},
    {3, "bullet_show_10004.wav"},
    {4, "bullet_show_10005.wav"},
    {5, "bullet_show_10006.wav", "bullet_explode_10006.wav"},
    {6, "bullet_show_10007.wav"},
    {7, "bullet_show_10008.wav"},
    {8, "bullet_show_10009.wav"},
    {9, "bullet_show_10010.wav"},
    {10, "bullet_show_10011.wav"},
    {11, "bullet_show_10012.wav"},
    {12, "bullet_show_10013.wav"},
    {13, "bullet_show_10014.wav"},
    {14, "bullet_show_10015.wav"},
    {15, "bullet_show_10016.wav"},
    {16, "Witch_Normal_attack.mp3"},
    {17, "bullet_show_10018.wav"},
    {18, "bullet_show_10019.wav"},
    {19, "bullet_show_10020.wav"},
    {20, "OnePunch_Ability_attack.mp3"},
    {21, "OnePunch_Normal_attack.mp3"},
    {23, "", "bullet_show_23.wav"},
    {24, "bullet_show_24.wav"},
    {28, "bullet_show_28.wav"},
    {29, "bullet_show_29.wav"},
    {32, "bullet_show_32.wav", "bullet_explode_32.wav"},
    {33, "", "bullet_explode_32.wav"},
    {34, "bullet_show_34.wav"},
    {44, "", "bullet_explode_32.wav"},
    {49, "bullet_show_49.wav"},
    {51, "bullet_show_49.wav"},
    {58, "bullet_show_58.wav"},
    {60, "bullet_show_10003.wav"},
    {69, "bullet_show_24.wav"},
    {70, "bullet_show_70.wav"},
    {74, "bullet_show_74.wav"},
    {76, "", "bullet_explode_32.wav"},
    {78, "bullet_show_78.wav"},
    {79, "", "bullet_explode_32.wav"},
    {86, "Infantry_Normal_attack.mp3", "bullet_explode_86.wav"},
    {87, "", "bullet_explode_86.wav"},
    {88, "bullet_show_10006.wav"},
    {89, "bullet_show_10006.wav"},
    {91, "Infantry_Normal_attack.mp3", "bullet_explode_86.wav"},
    {92, "", "bullet_explode_92.wav"},
    {93, "", "bullet_explode_92.wav"},
    {95, "Tony_Normal_attack.mp3"},
    {96, "Tony_Normal_attack.mp3"},
    {97, "Witch_Ability_attack.mp3"},
    {98, "OnePunch_Normal_attack.mp3"},
    {100, "", "", "bullet_hit_10001.wav"},
};

void play(int id, std::string_view Row::*column) {
    for (const Row& row : Sounds) {
        if (row.id == id && !(row.*column).empty()) playEffect(std::string("music/bullet/").append(row.*column));
    }
}

} // namespace

namespace BulletAudioEffectFactory {

void PlayEffect(int id) { play(id, &Row::show); }

void PlayExplosion(int id) { play(id, &Row::explosion); }

void PlayHit(int id) { play(id, &Row::hit); }

void PlayLaunchByData(const component::Launcher& launcherC) {
    if (!launcherC.skillBullet && !launcherC.data) return;
    const ElementArray& elements = launcherC.skillBullet ? *launcherC.skillBullet : launcherC.data->elementArray;
    if (const auto id = FirstBulletId(elements, LockingElements::Skipped)) PlayEffect(*id);
}

} // namespace BulletAudioEffectFactory
