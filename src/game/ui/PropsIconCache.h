// The icons that are single files under "props/": items, equipment, flags, parachutes, fragments. It remembers which
// textures it loaded, so that a heavy screen can free them when it exits. A missing icon gives a stand-in.
#pragma once

#include <memory>

class Sprite;

class PropsIconCache {
public:
    static std::shared_ptr<Sprite> GetEquip(int id);
    static std::shared_ptr<Sprite> GetEquipPart(int color, int part);
    static std::shared_ptr<Sprite> GetEquipQuality(int quality);
    static std::shared_ptr<Sprite> GetFlag(int id);
    static std::shared_ptr<Sprite> GetGunChip(int id);
    static std::shared_ptr<Sprite> GetParachute(int id);
    static std::shared_ptr<Sprite> GetItem(int id);
    static std::shared_ptr<Sprite> GetWeaponsPiece(int id);

    // The sprite then shows the icon whole, at its own size.
    static void SetEquipTexture(Sprite& sprite, int id);
    static void SetRandomEquipTexture(Sprite& sprite, int id);
    static void SetEquipPartTexture(Sprite& sprite, int color, int part);
    static void SetEquipQualityTexture(Sprite& sprite, int quality);
    static void SetFlagTexture(Sprite& sprite, int id);
    static void SetChipTexture(Sprite& sprite, int id);
    static void SetParachuteTexture(Sprite& sprite, int id);
    static void SetItemTexture(Sprite& sprite, int id);
    static void SetWeaponsPieceTexture(Sprite& sprite, int id);

    // Frees the textures that this cache loaded and no sprite shows.
    static void CleanUnusedTextures();
    // The same, and forgets the other textures. Called at every login.
    static void Reload();
};
