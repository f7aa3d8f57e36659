// Cosmetics, mail, the backpack, trial items and gift codes.
#pragma once

#include "app/messages_cn/AccountRecords.h"
#include "app/messages_cn/RewardRecords.h"

RECORD(RoleAnimation, (Int, animation), (Byte, isPrivate), (Byte, isUsing), (Int, goldPrice), (Int, diamondPrice))
RECORD(UserRoleInfo, (Int, itemId), (Int, itemType), (Short, shopId), (Byte, isOwned), (Byte, isUsing),
       (Int, experienceId), (Int, experienceNum), (Int, limitExpires), (Byte, getType), (Int, goldPrice),
       (Int, diamondPrice), (Short, skinOrderId), (Byte, sex), (LIST(RoleAnimation), ownAnimations), (String, skills))
RECORD(MapResource, (Int, id), (String, name), (Short, damage), (String, itemType), (String, desc),
       (Short, stackNumber), (Short, level), (Short, openTime), (Short, throwRange), (Short, throwTime),
       (Short, explosion), (Short, triggerRange), (Short, delayTime))
RECORD(WeaponInfo, (Long, id), (String, uiDesc))
RECORD(MailItem, (Int, id), (Short, itemType), (Int, count))
// `content` is a text key, then argument keys, joined by "|". `readState` 0: unread.
RECORD(Mail, (Int, id), (String, title), (String, content), (Milliseconds, sendTime), (Short, readState),
       (LIST(MailItem), items))
// The digits of `operationType`: hundreds show contents, tens sell, units use.
RECORD(BackpackItem, (Int, id), (Int, count), (Short, itemType), (Byte, operationType), (Int, sellPrice),
       (Int, sellType))

MESSAGE(CG_GET_ROLE_LIST, 100701, Logic, necessary, (Int, roleId))
// `equipType`: 15 flag, 16 parachute.
MESSAGE(CG_WEAR_NEW_EQUIPMENTS, 100702, Logic, necessary, (Int, newequipment), (Byte, equipType))
MESSAGE(GC_WEAR_NEW_EQUIPMENTS, 100703, Logic, necessary, (Int, newequipment), (Byte, equipType))
MESSAGE(CG_MAKE_SKIN, 100704, Logic, necessary, (Long, skinId))
MESSAGE(GC_MAKE_SKIN, 100705, Logic, necessary, (Long, skinId), (Long, skinLevel), (Byte, errCode), (String, errMsg))
MESSAGE(CG_SAVE_ROLE_ANIMATION, 100706, Logic, necessary, (Int, roleId), (LIST(Short), animations))
MESSAGE(GC_ROLE_LIST, 100707, Logic, necessary, (Int, roleId), (LIST(UserRoleInfo), roleList), (Short, usingFlag),
        (Short, usingParachute), (LIST(UserOwnFlags), ownFlags), (LIST(UserOwnParachutes), ownParachutes))
MESSAGE(GC_SAVE_ROLE_ANIMATION_RESULT, 100708, Logic, necessary, (Byte, result))
MESSAGE(GC_ITEM_TABLE, 100709, Logic, necessary, (LIST(MapResource), itemTable))
MESSAGE(GC_WEAPON_INFO_LIST, 100710, Logic, necessary, (LIST(WeaponInfo), weaponInfos))
MESSAGE(CG_MAIL_LIST, 100711, Logic, necessary)
MESSAGE(GC_MAIL_LIST, 100712, Logic, necessary, (LIST(Mail), mailList))
MESSAGE(CG_READ_MAIL, 100713, Logic, necessary, (Long, mailId))
MESSAGE(CG_RECEIVE_MAIL_ITEM, 100714, Logic, necessary, (Long, mailId))
MESSAGE(CG_REMOVE_MAIL_READ, 100715, Logic, necessary)
MESSAGE(GC_REMOVE_MAIL_READ, 100716, Logic, necessary, (LIST(Int), mailId))
MESSAGE(CG_GET_BACKPACK, 100717, Logic, necessary)
MESSAGE(CG_USE_ITEM, 100718, Logic, necessary, (Int, itemId))
MESSAGE(CG_SELL_ITEM, 100719, Logic, necessary, (Int, id), (Int, count))
MESSAGE(CG_GET_BOX_DETAIL, 100720, Logic, necessary, (Int, id))
MESSAGE(CG_GET_ACTIVE_BOX, 100721, Logic, necessary, (Int, boxId))
MESSAGE(CG_GIVE_PRESENT, 100722, Logic, necessary, (Long, userId), (Long, itemId))
MESSAGE(CG_CDK_EXCHANGE, 100723, Logic, necessary, (Secret, cdKCode))
MESSAGE(GC_CDK_EXCHANGE, 100724, Logic, necessary, (String, errMsg))
MESSAGE(GC_NO_READ_MAIL, 100725, Logic, necessary)
MESSAGE(GC_MAIL_STATE, 100726, Logic, necessary, (Long, mailId), (Short, state))
MESSAGE(GC_BACKPACK, 100727, Logic, necessary, (LIST(BackpackItem), items))
MESSAGE(GC_BACKPACK_UPDATE, 100728, Logic, necessary, (LIST(BackpackItem), items))
MESSAGE(GC_USE_ITEM_RESULT, 100729, Logic, necessary, (Byte, success), (String, errMsg))
// `count` is what is left.
MESSAGE(GC_SELL_ITEM_RESULT, 100730, Logic, necessary, (Byte, success), (String, errMsg), (Int, id), (Int, count),
        (Int, curGold), (Int, curFungible))
MESSAGE(GC_BOX_DETAIL, 100731, Logic, necessary, (Int, id), (Int, shopId), (LIST(BoxItem), items))
MESSAGE(GC_OPEN_BIG_BOX, 100732, Logic, necessary, (Int, boxId), (Short, boxType), (Int, curGold), (Int, curGems),
        (Int, curFungible), (Int, curBoxNum), (LIST(BoxItem), items))
MESSAGE(GC_OPEN_ACTIVE_BOX, 100733, Logic, necessary, (Int, boxId))
MESSAGE(GC_ROLE_EXPERIENCE, 100734, Logic, necessary, (Int, roleId), (Int, limitTime))
MESSAGE(GC_WEAPON_EXPERIENCE, 100735, Logic, necessary, (Int, weaponId), (Int, limitTime), (Byte, level))
MESSAGE(GC_USE_EXPERIENCE_ITEM_RESULT, 100736, Logic, necessary, (Int, id))
