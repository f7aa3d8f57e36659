#include "game/ui/dialog/Question.h"

#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"

void askPlayer(const Question& question) {
    const auto dialog = Dialog::Create(question.title, question.text);
    dialog->SetName(question.name);
    dialog->AddBackButton(question.no);
    dialog->AddAgreeButton(question.yes, [onYes = question.onYes](Dialog& asked) {
        asked.OnClose();
        onYes();
    });
    Popup::Enqueue(dialog);
}
