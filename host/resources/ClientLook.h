#pragma once
// How the client looks: dark, calm, one accent.

class QApplication;

namespace host {

// Style, palette, font and style sheet of the whole application.
void ApplyClientLook(QApplication& application);

} // namespace host
