// The launcher editor: four lists of panels over the whole screen, for a copy of one launcher or for a new one. Saving
// writes all launchers and starts the offline game again.
#pragma once

#include "app/layer/editor/EditorForms.h"
#include "varogame/TouchLayer.h"

class ScrollView;

class EditorScene : public TouchLayer {
public:
    explicit EditorScene(const Json& entry = Json::object());

private:
    // A list of records with a panel for each, and buttons that add one or take the last away.
    struct Section {
        const char* title;
        EditedRecord records;
        std::vector<EditorForms::Choice> kinds;
        std::shared_ptr<Node> (*panel)(int type, const EditedRecord& record);
        Json (*blank)(int type);
    };

    void addGunDataUI();
    std::shared_ptr<Node> _SectionUI(Section section);
    std::shared_ptr<Node> addBulletDataUI();
    static void reloadScrollNode(ScrollView& list, const Section& section);

    // Gives each stage of a staged speed change its acceleration. False if a stage is wrong, with a toast for each.
    bool calculateA() const;
    void _FitFixedBullets() const;
    void _Save();
    void _Delete();
    void _Close(bool isWritten);

    EditedRecord gunData;
};
