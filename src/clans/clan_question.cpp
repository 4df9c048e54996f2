#include "clans/clan_question.h"

#include "interface/game_window.h"
#include "interface/question.h"
#include "platform/stage/layout.h"
#include "platform/stage/letters.h"
#include "platform/stage/object.h"
#include "platform/widgets/text_field.h"
#include "texts/clans.h"
#include "texts/lang.h"

static const Behaviour known("ClanQuestion", Behaviour::Adds<ClanQuestion>);

namespace {

constexpr struct {
    Text text;
    bool typed;
} questions[] = {
    {Lang::surekick, false},
    {Lang::suredisband, true},
    {Lang::sureleave, false},
    {Lang::suretransfer, true},
};

}  // namespace

void ClanQuestion::Ask(About about, const std::string& nick, std::function<Answer<bool>()> confirm,
                       std::function<std::string()> warning) {
    const auto& [text, typed] = questions[about];
    auto& field = owner.Need<TextField>("confentrada");
    field.SetText("");
    field.owner.SetActive(typed);
    owner.Need<Question>("").Ask({.text = Fill(text, {{"$name", nick}}),
                                  .warning = std::move(warning),
                                  .confirm = [this, typed = typed, confirm = std::move(confirm)]() -> Answer<bool> {
                                      if (typed && !SaysYes()) return false;
                                      return confirm();
                                  }});
}

bool ClanQuestion::SaysYes() {
    auto& field = owner.Need<TextField>("confentrada");
    if (LowerCase(field.Text()) == "yes") return true;
    field.SetText("");
    return false;
}

void ClanQuestion::Close() { owner.Need<GameWindow>("").Close(); }
