// Fighters, team members and map items, as the messages of a match carry them.
#pragma once

#include "app/messages_cn/Declare.h"

// `type`: 2 attack speed, 17 cool-down reduction (both in 1/10000), 9 maximum HP, 15 move speed.
RECORD(Attribute, (Int, type), (Int, value))
// Dungeon: `id` is a grow-up row, `baseType` 1 an advert offer. Battle: the two parameters are value and stack.
RECORD(Buff, (Int, id), (Int, baseType), (Int, buffType), (Int, paraments1), (Int, paraments2))
RECORD(SkillInfo, (Int, skillId), (Int, skillType))
// A negative `maxCups` marks the top band.
RECORD(WeaponGrade, (Int, cups), (Int, maxCups), (Int, grade), (Int, secondGrade))
// `state`: 0 offline, 1 in a match, else free.
RECORD(PartnerInfo, (Long, userId), (String, nickname), (String, photo), (Int, equipment), (Int, cups), (Int, weaponId),
       (Int, weaponLevel), (Byte, isReady), (Byte, state), (Int, weapCups), (WeaponGrade, weaponGrade), (Float, x),
       (Float, y), (Int, choiselv), (Int, choiseExp), (Int, relivePot), (Int, aimRaidsId), (Int, aimRewardId))
// A negative `userId` is a monster or computer player. With no `hp`, `stay` above 0 means downed and 0 dead.
// `cdTime`, `skillCd` and `missileCD` are milliseconds.
RECORD(PlayerCombatInfo, (Long, userId), (String, nickname), (Float, x), (Float, y), (Int, knifeId), (Int, gunId),
       (Short, powerNum), (Float, speed), (Short, height), (Int, hp), (Int, maxHp), (Int, stay), (Int, stayDefault),
       (Short, shield), (Short, killNum), (Short, flashCD), (Short, healCD), (Short, grenadeCD), (Byte, isAlive),
       (Int, wearingEquipment), (Float, collisionWidth), (Float, collisionHeight), (Byte, isOutLine),
       (Float, fallingSpeed), (Byte, isMonster), (Int, flagId), (Int, parachuteId), (Int, sex), (String, city),
       (String, headImage), (Byte, isBoss), (Int, sizeProp), (Long, teammateId), (LIST(Attribute), attribute),
       (Int, heroId), (Int, heroLevel), (Int, reLiveTimes), (Long, cdTime), (Int, deathAddExp), (Int, relivePot),
       (Long, skillCd), (Int, missileNum), (Long, missileCD), (Int, equipLv))
RECORD(PvePlayerCombatInfo, (PlayerCombatInfo, playerCombatInfo), (Int, modelId), (LIST(SkillInfo), skills),
       (LIST(Buff), choiseArr), (Int, choiselv), (Int, choiseExp), (Int, teamSupportState), (Long, leftRespawnTime))
RECORD(PvpPlayerCombatInfo, (PlayerCombatInfo, playerCombatInfo), (Long, deathByUserId), (Int, deathFlag))
// `id` is the kind of item, `key` this one item on the map.
RECORD(MapItem, (Int, id), (Int, key), (Short, x), (Short, y), (Short, number), (Short, level), (Short, showLevel),
       (Byte, useType), (Long, belongUserId), (String, itemType), (Short, powerNum))
