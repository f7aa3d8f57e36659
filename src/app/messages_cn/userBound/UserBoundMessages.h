// Binding the account to a player of the partner app.
#pragma once

#include "app/messages_cn/Declare.h"

MESSAGE(CG_USER_BOUND_LEYUAN, 105001, Logic, plain, (String, boundtype), (Long, pid), (Long, uid), (String, username),
        (String, avatar_url), (Int, gender), (String, marriage), (String, signature), (String, birthday),
        (String, country), (String, province), (String, city), (String, voice_url), (String, pretty_id))
MESSAGE(GC_USER_BOUND_LEYUAN, 105002, Logic, plain, (String, ErrMsg))
MESSAGE(GC_GET_USER_BOUND_LEYUAN, 105003, Logic, plain, (Long, pid), (Long, uid), (String, username),
        (String, avatar_url), (Int, gender), (String, marriage), (String, signature), (String, birthday),
        (String, country), (String, province), (String, city), (String, voice_url), (String, pretty_id))
MESSAGE(CG_GET_USER_BOUND_LEYUAN, 105004, Logic, plain, (String, boundtype))
