/*
 * Chooses the clip an object plays and shows its current picture on a Sprite. All clips are read
 * from clips.txt at first use and shared; one named "ant/walk" also becomes the row "walk" of the
 * kind "ant". AdvanceAll moves each enabled animator on: Advance adds the time, lets Choose settle
 * the clip from trigger, flags and the order of rows, and then works out the frame.
 */
#include "platform/picture/animation.h"

#include <fstream>
#include <sstream>

#include "platform/picture/sprite.h"
#include "platform/stage/clock.h"
#include "platform/stage/object.h"
#include "platform/stage/stage.h"

namespace {

// `byName` owns the clips and the rows in `kinds` point into it. That holds because a std::map
// doesn't move its entries, neither when it grows nor when it is itself moved.
struct Clips {
    std::map<std::string, Clip, std::less<>> byName;
    std::map<std::string, Animation, std::less<>> kinds;
};

Clip ReadClip(const std::string& line) {
    std::istringstream words(line);
    std::string word, frames, ends;
    Clip clip;
    words >> word >> clip.name >> frames >> clip.framesPerSecond >> ends;
    // Also refuses a line with fewer than five words or an unreadable number. "clip ant/walk a,b 8
    // loop" passes, with two frames at 8 a second.
    if (!words || word != "clip" || clip.framesPerSecond <= 0 || (ends != "loop" && ends != "once")) {
        throw std::runtime_error("clips.txt: cannot read \"" + line + "\"");
    }
    clip.loops = ends == "loop";
    std::istringstream names(frames);
    for (std::string name; std::getline(names, name, ',');) clip.frames.push_back(&Pictures::Get(name));
    return clip;
}

Clips Read() {
    Clips clips;
    std::ifstream file(Pictures::folder + "/clips.txt");
    for (std::string line; std::getline(file, line);) {
        if (line.empty() || line[0] == '#') continue;
        Clip read = ReadClip(line);
        // Copied, because `read` is moved from in the next line.
        const std::string name = read.name;
        const Clip& clip = clips.byName[name] = std::move(read);
        const size_t slash = name.find('/');
        if (slash == std::string::npos) continue;
        clips.kinds[name.substr(0, slash)].rows.push_back({name.substr(slash + 1), &clip});
    }
    for (auto& [name, animation] : clips.kinds) {
        // "idle" goes last, since it plays when no flag is on. Without an "idle", the last clip in the file does.
        auto& rows = animation.rows;
        const auto idle = std::find_if(rows.begin(), rows.end(), [](const auto& row) { return row.flag == "idle"; });
        // Rotating keeps the others in file order, which is their priority in Choose: idle, walk,
        // eat becomes walk, eat, idle.
        if (idle != rows.end()) std::rotate(idle, idle + 1, rows.end());
        // "dead" goes first, since it wins over all other flags.
        const auto dead = std::find_if(rows.begin(), rows.end(), [](const auto& row) { return row.flag == "dead"; });
        if (dead != rows.end()) std::rotate(rows.begin(), dead, dead + 1);
    }
    return clips;
}

Clips& All() {
    // If Read throws, the next call tries again.
    static Clips clips = Read();
    return clips;
}

std::vector<Animator*> running;

}  // namespace

const Clip& Animation::ClipNamed(std::string_view name) {
    const auto found = All().byName.find(name);
    if (found != All().byName.end()) return found->second;
    Stage::Missing("clip \"" + std::string(name) + "\"");
    // Callers get a one-frame white clip and needn't check for a missing one.
    static const Clip none{"missing", {&Pictures::White()}, 1, true};
    return none;
}

const Animation& Animation::Of(std::string_view kind) {
    const auto found = All().kinds.find(kind);
    if (found != All().kinds.end()) return found->second;
    Stage::Missing("animation \"" + std::string(kind) + "\"");
    static const Animation none;
    return none;
}

void Animator::SetKind(std::string_view kind) {
    animation = &Animation::Of(kind);
    // Forgetting the clip makes the next Begin start afresh, even with the same clip.
    playing = nullptr;
}

void Animator::SetFlag(std::string_view flag, bool on) {
    const auto found = std::find(flags.begin(), flags.end(), flag);
    if (on && found == flags.end()) flags.emplace_back(flag);
    if (!on && found != flags.end()) flags.erase(found);
}

bool Animator::Flag(std::string_view flag) const { return std::find(flags.begin(), flags.end(), flag) != flags.end(); }

// Plays a clip once, ahead of the flags. Another trigger replaces it, and repeating the same one
// starts it over.
void Animator::Trigger(std::string_view flag) {
    trigger = flag;
    playing = nullptr;
}

bool Animator::Triggered(std::string_view flag) const { return trigger == flag; }

void Animator::Reset() {
    flags.clear();
    trigger.clear();
    speed = 1;
    playing = nullptr;
}

void Animator::Enabled() {
    if (!Stage::hooks.afterTweens) Stage::hooks.afterTweens = &Animator::AdvanceAll;
    running.push_back(this);
    if (!sprite) sprite = owner.Get<Sprite>();
    // Shows the right picture at once instead of after the next AdvanceAll.
    Advance(0);
}

void Animator::Disabled() { std::erase(running, this); }

void Animator::AdvanceAll() {
    // Nothing that Advance calls may enable or disable an Animator, since that would change the
    // list during the loop.
    for (Animator* animator : running) animator->Advance(Clock::Frame());
}

void Animator::Choose() {
    const auto& rows = animation->rows;
    const auto named = [&](std::string_view flag) {
        return std::find_if(rows.begin(), rows.end(), [&](const auto& row) { return row.flag == flag; });
    };
    if (Flag("dead")) trigger.clear();
    if (!trigger.empty()) {
        const auto triggered = named(trigger);
        // The trigger holds until its clip has run through once, even if the clip loops. One that
        // names no row is dropped at once.
        if (triggered != rows.end() && !(playing == triggered->clip && time >= playing->Seconds())) {
            return Begin(*triggered->clip, 0);
        }
        trigger.clear();
    }
    const auto row = std::find_if(rows.begin(), rows.end(), [&](const auto& row) { return Flag(row.flag); });
    // back() needs at least one row, which Advance has checked.
    const Clip& clip = row != rows.end() ? *row->clip : *rows.back().clip;
    // A crowd that sets off together must not march in step.
    Begin(clip, clip.loops ? clip.Seconds() * static_cast<float>(owner.Born() % 16) / 16 : 0);
}

void Animator::Begin(const Clip& clip, float from) {
    // Choose comes here on each Advance, so a clip that is already playing must keep its time.
    if (playing == &clip) return;
    playing = &clip;
    time = from;
}

void Animator::Advance(float seconds) {
    if (!animation || animation->rows.empty()) return;
    time += seconds * speed;
    Choose();
    const auto frames = static_cast<int>(playing->frames.size());
    auto frame = static_cast<int>(std::floor(time * playing->framesPerSecond));
    // Adding `frames` keeps the index valid when a negative speed takes time below zero: of 4
    // frames, -1 becomes 3. A clip that doesn't loop stays on its last frame.
    frame = playing->loops ? (frame % frames + frames) % frames : std::clamp(frame, 0, frames - 1);
    const Picture* shown = playing->frames[static_cast<size_t>(frame)];
    if (sprite && &sprite->Shown() != shown) sprite->Show(*shown);
}
