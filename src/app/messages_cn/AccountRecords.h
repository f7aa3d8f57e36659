// A player's account and belongings, as the login reply and the inventory messages carry them.
#pragma once

#include "app/messages_cn/Declare.h"

// A dungeon hero. `state` 1: in use. `unlockRate`: the part of the unlock cost already paid.
RECORD(UserOwnWeapon, (Int, weaponId), (Byte, isOwn), (Int, level), (Int, pieceNum), (Byte, state), (Int, unlockRate))
// A battle hero; fields as in UserOwnWeapon.
RECORD(UserOwnHero, (Int, heroId), (Byte, isOwn), (Int, level), (Int, pieceNum), (Byte, state), (Int, unlockRate))
// `id` names the piece, `equipId` its kind. `addAtt_new` ("id:offset"), when not empty, replaces `addAtt`.
RECORD(UserOwnEquip, (String, id), (Int, equipId), (Byte, used), (Byte, lock), (Int, level), (Int, baseAtt),
       (LIST(Int), addAtt), (LIST(Int), levelAtt), (LIST(String), addAtt_new))
RECORD(UserOwnFlags, (Int, itemId), (Int, itemType), (Int, count))
RECORD(UserOwnParachutes, (Int, shopId), (Int, itemId), (Int, itemType), (Short, isOwned), (Int, goldPrice),
       (Int, diamondPrice), (Int, getType), (Short, isEnable))
RECORD(RaidsInfo, (Int, raidsId), (Int, maxLevel))
// `identity`: 0 the viewer, 1 a friend, 2 a stranger. `sex`: 1 male, 2 female. The card limits are seconds left.
RECORD(UserInfo, (Long, userId), (String, nickName), (Long, gold), (Long, gems), (Long, fungible), (String, photo),
       (String, signature), (Byte, identity), (Byte, sex), (Short, level), (Int, exp), (Int, maxExp), (Int, cups),
       (Short, expToday), (Short, goldToday), (Short, expMaxPerday), (Short, goldMaxPerday), (Short, equipWeaponId),
       (Short, equipWeaponLevel), (Int, equipSkinId), (Short, vipLevel), (Int, totalPay), (Long, monthLimit),
       (Long, weekLimit), (Byte, luckyFreeTimes), (Byte, isNewPlayer), (String, city),
       (LIST(UserOwnWeapon), ownedWeapons), (LIST(UserOwnHero), ownedHeros), (LIST(UserOwnEquip), ownedEquips),
       (Int, maxRaidsId), (Int, maxRaidsLv), (Int, force), (Int, relivePot), (Int, aimRaidsId), (String, enounce),
       (Int, rewardsId), (Byte, sendBarrage), (Int, useTitleId), (Long, titleLeftTime), (Long, KillMax),
       (Long, TotalKill))
