/*
 * Turns a killer's number into the text shown on death by its place in a fixed table, so the order
 * of the list is the numbering.
 */
#include "homemap/death_motives.h"

#include "texts/map.h"

Text DeathText(int motive) {
    // From 1 on.
    static constexpr Text texts[] = {
        Lang::killedbyspider,     Lang::killedbyredant,   Lang::killedbymantis,  Lang::killedbytbeetle,
        Lang::killedbybombardier, Lang::killedbyscorpion, Lang::killedbyrbeetle, Lang::killedbydragon,
        Lang::killedbyghost,      Lang::killedbyhornet,   Lang::killedbyjewel,   Lang::killedbycent,
        Lang::killedbyxbeetle,    Lang::killedbypink,     Lang::killedbyfireant, Lang::killedbytermite,
        Lang::killedbybee,        Lang::killedbyvine,     Lang::killedbyorchid,  Lang::killedbyemerald,
        Lang::killedbychaufer,    Lang::killedbyfrog,     Lang::killedbytrilo,   Lang::eatenbymantis,
    };
    // Motive 1 reads texts[0] and 24 reads texts[23]; zero, negative and larger numbers give a
    // default Text.
    return motive >= 1 && motive <= static_cast<int>(std::size(texts)) ? texts[motive - 1] : Text();
}
