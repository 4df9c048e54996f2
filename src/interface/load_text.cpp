#include "interface/load_text.h"

#include "platform/widgets/label.h"

void LoadText::ChangeText() { Label::RefreshAll(); }
