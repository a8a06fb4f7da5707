// What players are told of legions.
#pragma once

#include "playerdata/lists/list_pool.h"
#include "server/people/legions.h"

namespace server {

// --- One player ---
void tellOwnPlace(Player& player);  // in his legion, or that he has none
void tellLegion(Player& reader, const Legion& legion,
                CommandId command = LegionSocketCmd::RC_LegionInfo);
// Who the member is, and what he has done.
void tellMember(Player& reader, Legion& legion, int64_t member);

// --- All members ---
void tellLegionChanged(Realm& realm, const Legion& legion);
void tellMemberChanged(Realm& realm, Legion& legion, int64_t member, EM_Change change);
void tellOfferings(Realm& realm, Legion& legion);
// Those who decide who may join.
void tellApplicant(Realm& realm, const Legion& legion, int64_t applicant, EM_Change change);

// Lists of legions and players that carry only their ids.
BodyExtras listOf(EM_Change change);

}  // namespace server
