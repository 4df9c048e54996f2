/*
 * Leads the player through a fixed row of steps, each told in one or more texts, and lets the
 * shrine speak. `Puntos.quests.tutindexcompleted` is the current step and outlives the scene.
 * TriggerNextTut() raises and saves it, StartTutorial() waits in `coming` until the window may
 * open, and ShowText() starts the letters in `speech`. CloseTut() then goes to the next text, or
 * closes the window and perhaps passes the step. `talking` locks the window's button from the
 * moment a step is announced until its text is complete.
 */
#include "startup/tutorial.h"

#include "colony/player_egg_borner.h"
#include "economy/skin_manager.h"
#include "garden/flower_seeds.h"
#include "homemap/move_player.h"
#include "interface/sound_fxs.h"
#include "persistence/outbox.h"
#include "platform/stage/clock.h"
#include "platform/stage/layout.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"
#include "platform/widgets/button.h"
#include "platform/widgets/image.h"
#include "platform/widgets/label.h"
#include "startup/speech.h"
#include "state/account.h"
#include "state/chambers.h"
#include "state/quests.h"
#include "state/skins.h"
#include "texts/lang.h"
#include "texts/news.h"
#include "texts/startup.h"

static const Behaviour known("Tutorial", Behaviour::Adds<Tutorial>);

namespace {

// `finished` lies beyond the table, so Current() clamps it to the last step. It is set at the next
// start; until then a player who is done stands at 24.
constexpr int finished = 200, lastStep = 24;
constexpr int queensStep = 9;  // her chamber gets its second level
constexpr double secondsPerLetter = 0.02;
constexpr int shrineSkin = 113;

/// Only for texts whose first letter is Latin without an accent, or in the first half of the Cyrillic alphabet.
std::string Capitalised(std::string text) {
    if (text.empty()) return text;
    // In UTF-8 these Cyrillic letters are two bytes, of which the second tells the case.
    // `cyrillic` therefore serves as the index too: for D0 B4 it picks B4, and B4 - 20 = 94 gives
    // the capital.
    const bool cyrillic = text.starts_with('\xd0') && text.size() > 1;
    char& letter = text[cyrillic];
    if (cyrillic ? letter >= '\xb0' : letter >= 'a' && letter <= 'z') letter = static_cast<char>(letter - 0x20);
    return text;
}

// What the guide's button shows for a step, and whether closing its last text is enough to pass
// it. Other steps wait for TriggerNextTut() from outside.
struct Step {
    std::string_view icon;
    bool passesWhenRead = false;  ///< the player has nothing else to do
    int* passesIf = nullptr;      ///< the same, if this chamber is already built
};
constexpr Step steps[] = {
    {"icon/chamber_fungus"},
    {"icon/home"},
    {"icon/leaf"},
    {"icon/chamber_fungus"},
    {"icon/chamber_queen"},
    {"icon/worker"},
    {"icon/chamber_leaf"},
    {"icon/target"},
    {"icon/target", true},
    {"icon/quests"},
    {"icon/army"},
    {"icon/spider"},
    {"icon/army"},
    {"icon/army"},
    {"icon/chamber_parts", true},
    {"icon/chamber_parts", false, &Puntos.chambers[Chamber::Parts].level},
    {"icon/parts"},
    {"icon/pheromone"},
    {"icon/shield"},
    {"icon/shield"},
    {"icon/pheromone"},
    {"icon/chamber_creatures", false, &Puntos.chambers[Chamber::Creatures].level},
    {"icon/spider"},
    {"icon/strength", true},
    {""},
};
// A step's number is the index into both tables, so a new step needs an entry in each.
static_assert(std::size(steps) == std::size(QuestState::tutcanttextbeforeok));

const Step& Current() { return steps[std::clamp(Puntos.quests.tutindexcompleted, 0, lastStep)]; }

int TextsOf(int step) { return Puntos.quests.tutcanttextbeforeok[step] + 1; }

/// The texts of all steps are numbered consecutively: `t0` to `t58`.
std::string TextOf(int step, int index) {
    // With 2 texts in step 0 and 3 in step 1, text 1 of step 2 is 1 + 2 + 3: `t6`. A text added to
    // one step moves the numbers of all later ones.
    for (int before = 0; before < step; ++before) index += TextsOf(before);
    return Fill(Lang::Find("t" + std::to_string(index)), {{"$name", Puntos.account.nickname}});
}

}  // namespace

void Tutorial::Created() {
    window = owner.Need("guide");
    button = owner.Need("guidebt");
    shrine = owner.Need("shrinepanel");
    window->Need<Button>("next").pressed = [this] { CloseTut(); };
    window->Need<Button>("skip").pressed = [this] { ClickSkip(); };
    button->Need<Button>("").pressed = [this] { ShowLastTut(); };
    shrine->Need<Button>("ok").pressed = [this] { CloseSecretTx(); };
}

void Tutorial::Started() {
    // Has to come first: it may lift the step from 0 to 1, and that decides below between ant and
    // egg.
    CatchUp();
    if (Puntos.quests.tutorialcompleted) Puntos.quests.tutindexcompleted = finished;
    const bool born = Puntos.quests.tutindexcompleted > 0;
    if (MovePlayer* player = MovePlayer::The()) player->owner.Need("ant").SetActive(born);
    if (PlayerEggBorner* egg = PlayerEggBorner::The()) egg->owner.SetActive(!born);
    if (Puntos.quests.tutorialcompleted) return button->SetActive(false);
    ShowStepIcon();
    // Set by TriggerNextTut() when a step was passed without a guide in the scene. Such a step is
    // told even if `dontshowtut` is set.
    const bool untold = std::exchange(Puntos.quests.tutuntold, false);
    if (untold || (Puntos.quests.tutindexcompleted <= 8 && !Puntos.quests.dontshowtut)) StartTutorial(5);
    Puntos.quests.dontshowtut = false;
}

/// If the colony is already further than the saved step, the guide goes on from there.
void Tutorial::CatchUp() {
    int& step = Puntos.quests.tutindexcompleted;
    const int before = step;
    if (Puntos.chambers[Chamber::Food].level > 0 && step == 0) step = 1;
    // Passing step 9 means having this level, so the guide skips to the first step that still
    // makes sense: 22 with the creatures' chamber built, 16 with only the parts' chamber,
    // otherwise 10.
    if (Puntos.chambers[Chamber::Queen].level > 1 && step < 10) {
        step = Puntos.chambers[Chamber::Creatures].level > 0 ? 22 : Puntos.chambers[Chamber::Parts].level > 0 ? 16 : 10;
    }
    if (step != before) Outbox::Save(Writer::Tutorial);
}

/// His lips move while he talks.
void Tutorial::Frame() {
    if (!window->Active()) return;
    // Eight changes a second: at 0.3 s the product is 2 and the mouth open, at 0.4 s it is 3 and
    // closed.
    const bool open = talking && static_cast<int>(Clock::Game() * 8) % 2 == 0;
    window->Need<Image>("doctor").Show(open ? "guide/glad" : "guide/calm");
}

// --- Steps ---

void Tutorial::TriggerNextTut() {
    if (Puntos.quests.tutindexcompleted >= lastStep) return;
    const bool done = ++Puntos.quests.tutindexcompleted == lastStep;
    // The queen's chamber may have been raised before she was its topic. CatchUp() goes no further
    // than 22, so `done` stays right.
    if (Puntos.quests.tutindexcompleted == queensStep) CatchUp();
    if (done) Puntos.quests.tutorialcompleted = 1;
    Outbox::Save(Writer::Tutorial);
    if (!The()) return void(Puntos.quests.tutuntold = true);
    // Only the button goes; the last step's text is still told below.
    if (done) The()->button->SetActive(false);
    The()->ShowStepIcon();
    The()->StartTutorial(1.3f);
}

void Tutorial::ShowStepIcon() { button->Need<Image>("about/icon").Show(Current().icon); }

void Tutorial::StartTutorial(float delay) {
    // Otherwise two waiting steps could both open the window. `speech` may run on, since
    // ShowText() stops it.
    coming.Stop();
    talking = true;
    textcontador = 0;
    button->Get<Button>()->pressable = false;
    coming = Start(ShowStep(delay));
}

Routine Tutorial::ShowStep(float delay) {
    co_await Seconds(delay);
    while (Stage::Find("fuseresult")) co_await NextFrame();  // the result of a fusion is being shown
    window->SetActive(true);
    ShowText();
}

void Tutorial::ShowText() {
    const bool last = textcontador + 1 >= TextsOf(Puntos.quests.tutindexcompleted);
    window->Need<Widget>("").StandFor(Join({Puntos.quests.tutindexcompleted, " ", textcontador}));
    Button& next = window->Need<Button>("next");
    next.Text().SetText(last ? Lang::ok : Lang::next);
    next.pressable = false;
    talking = true;
    // ChangeText() can get here in the middle of a text, and two routines would then write to the
    // same label.
    speech.Stop();
    speech = Start(Speak());
}

Routine Tutorial::Speak() {
    co_await ::Speak(window->Need<Label>("text"), TextOf(Puntos.quests.tutindexcompleted, textcontador),
                     secondsPerLetter);
    if (coming.Running()) co_return;  // the player was faster than the doctor: the next step is coming
    window->Need<Button>("next").pressable = true;
    talking = false;
}

void Tutorial::CloseTut() {
    if (talking) return;
    SoundFxs::MenuClick();
    button->Get<Button>()->pressable = true;
    if (textcontador + 1 < TextsOf(Puntos.quests.tutindexcompleted)) {
        ++textcontador;
        return ShowText();
    }
    window->SetActive(false);
    const Step& current = Current();
    // The level is read now, not when the step began: at step 15 a parts' chamber of level 1 leads
    // straight on to 16.
    if (current.passesWhenRead || (current.passesIf && *current.passesIf > 0)) TriggerNextTut();
}

void Tutorial::ClickSkip() {
    SoundFxs::MenuClick();
    window->SetActive(false);
    if (coming.Running()) return speech.Stop();  // only the text of the step that is done was skipped
    // A stopped Speak() never reaches its own last lines, so `talking` and the guide's button are
    // released here. The return above spares the step that is waiting in `coming`.
    StopRoutines();
    talking = false;
    button->Get<Button>()->pressable = true;
    if (Puntos.quests.tutindexcompleted == 8 || Puntos.quests.tutindexcompleted == 14) TriggerNextTut();
}

void Tutorial::ShowLastTut() { StartTutorial(0.4f); }

void Tutorial::ChangeText() {
    // A step that is still coming looks up its text only when it opens, and so gets the new
    // language by itself.
    if (window->Active() && !coming.Running()) ShowText();
}

// --- The shrine ---

void Tutorial::SecretText() {
    constexpr Text voices[] = {Lang::secret1, Lang::secret2, Lang::secret3};
    if (Puntos.skins.skins2unlocked[shrineSkin]) {
        Start(Whisper(Lang::secretgen));
    } else if (Puntos.quests.frogday >= 0 && Puntos.quests.frogday < static_cast<int>(std::size(voices))) {
        Start(Whisper(voices[Puntos.quests.frogday]));
    }
}

// The text is taken by value because the routine outlives the call that started it; a reference
// could dangle after the first wait.
Routine Tutorial::Whisper(std::string text) {
    shrine->Need("ok").SetActive(false);
    shrine->SetActive(true);
    co_await ::Speak(shrine->Need<Label>("text"), text, secondsPerLetter);
    CountVoice();
    shrine->Need("ok").SetActive(true);
}

/// Counts one of three days. The text only has to be heard for that, not closed with "Ok".
void Tutorial::CountVoice() {
    if (Puntos.skins.skins2unlocked[shrineSkin]) return;
    // `frogday` runs 0, 1, 2: the third hearing finds 2, wins the skin and sets it back to 0.
    // `skinwon` keeps the news until the panel is closed.
    skinwon = Puntos.quests.frogday >= 2;
    Puntos.quests.frogday = skinwon ? 0 : Puntos.quests.frogday + 1;
    Outbox::Save(Writer::FrogDay);
    if (skinwon) SkinManager::UnlockSpecialSkin(shrineSkin);
}

void Tutorial::CloseSecretTx() {
    SoundFxs::Spin();
    // Keeps the button from being pressed again during the fade, which would start a second one.
    shrine->Need("ok").SetActive(false);
    shrine->Need<Label>("text").SetText("");
    if (std::exchange(skinwon, false)) Start(TellOfSkin());
    Start(LeaveShrine());
}

Routine Tutorial::TellOfSkin() {
    // Longer than the two fades of LeaveShrine(), 1.5 + 1.5 = 3 seconds, so the notice does not
    // appear under the white.
    co_await Seconds(4);
    FlowerSeeds::ShowAlert(Join({Lang::rewobtained, ". ", Capitalised(std::string(Lang::color)), ". "}), "thing/rock");
}

/// Fades to white and takes the ant out of the cave.
Routine Tutorial::LeaveShrine() {
    Widget& white = shrine->Need<Widget>("white");
    white.Fade(1, 1.5f);
    co_await RealSeconds(1.5);
    // Done while the screen is fully white, so the jump is not seen.
    if (MovePlayer* player = MovePlayer::The()) player->MoveOutsideCave();
    white.Fade(0, 1.5f);
    co_await RealSeconds(1.5);
    shrine->SetActive(false);
}
