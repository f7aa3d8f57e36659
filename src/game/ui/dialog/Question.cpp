#include "game/ui/dialog/Question.h"

#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"

void askPlayer(const Question& question) {
    const auto dialog = Dialog::Create(question.title.resolve(), question.text.resolve());
    dialog->SetName(question.name);
    dialog->AddBackButton(question.no.resolve());
    dialog->AddAgreeButton(question.yes.resolve(), [onYes = question.onYes](Dialog& asked) {
        asked.OnClose();
        onYes();
    });
    Popup::Enqueue(dialog);
}
