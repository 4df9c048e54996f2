#include "startup/speech.h"

#include "interface/sound_fxs.h"
#include "platform/picture/font.h"
#include "platform/stage/characters.h"
#include "platform/widgets/label.h"

namespace {

size_t LengthAt(std::string_view text, size_t place) { return std::max<size_t>(CharacterSize(text.substr(place)), 1); }

/// The text with its lines broken where the label will break them: no word begins on one line and jumps to the next
/// while its letters appear.
std::string Wrapped(const Label& label, std::string text) {
    const TextBlock block(text, {.font = label.font, .size = label.letters, .width = label.size.x});
    float line = block.CaretAt(0).y;
    int letter = 0;
    for (size_t at = 0; at < text.size(); at += LengthAt(text, at), ++letter) {
        const float here = block.CaretAt(letter).y;
        if (here < line && text[at - 1] == ' ') text[at - 1] = '\n';
        line = here;
    }
    return text;
}

}  // namespace

Routine Speak(Ref<Label> label, std::string text, double secondsPerLetter) {
    const std::string lines = Wrapped(*label, text);
    for (size_t shown = 0; shown < lines.size(); shown += LengthAt(lines, shown)) {
        label->SetText(std::string_view(lines).substr(0, shown));
        SoundFxs::Tick();
        co_await Seconds(secondsPerLetter);
    }
    label->SetText(text);
}
