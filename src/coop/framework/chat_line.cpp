/*
 * Builds chat lines as rich text by wrapping parts of them in colour marks.
 */
#include "coop/framework/chat_line.h"

#include "clans/banner.h"
#include "coop/framework/room_mates.h"
#include "platform/stage/object.h"
#include "server/room_forms.h"

namespace {

// The colour is expected as bare hex digits, since the hash sign is added here.
std::string InColour(const std::string& colour, std::string_view text) {
    return "<color=#" + colour + '>' + std::string(text) + "</color>";
}

}  // namespace

std::string ChatLine::Said(const RoomLine& line) {
    const std::string colour = ClanBanner::HexOf(RoomMates::Readable(line.colour)), who = line.nick + ": ";
    // The master's whole line is bold and coloured; for others only the name is.
    return line.byMaster ? "<b>" + InColour(colour, who + line.text) + "</b>" : InColour(colour, who) + line.text;
}

std::string ChatLine::News(std::string_view text) { return InColour("DBAC77", text); }
