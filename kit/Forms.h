#pragma once

#include "kit/EventKind.h"
#include "kit/Form.h"

#include <map>

namespace Kit {

// On the node of a group of forms; gives it its place in the drawing order.
class FormGroupHelper : public Engine::Component
{
public:
    virtual void SetDepth(int depth) = 0;
};

// Forms that lie in one pile, under a node of their own.
class FormGroup
{
public:
    const std::string& Name() const { return mName; }
    int Depth() const { return mDepth; }
    void SetDepth(int depth);
    FormGroupHelper* Helper() const { return mHelper; }
    Engine::Node* GetNode() const { return mNode; }

    // The open ones, the uppermost first.
    const std::vector<Form*>& All() const { return mForms; }
    bool Has(const std::string& assetPath) const { return Find(assetPath) != nullptr; }
    Form* Find(const std::string& assetPath) const;
    std::vector<Form*> FindAll(const std::string& assetPath) const;

private:
    friend class Forms;

    // Tells each form its depth, and whether it is covered or paused now.
    void Refresh();

    std::string mName;
    int mDepth = 0;
    Engine::Node* mNode = nullptr;
    FormGroupHelper* mHelper = nullptr;
    std::vector<Form*> mForms;
};

struct UnopenedForm
{
    int serialId = 0;
    std::string assetPath, groupName;
    std::string message; // why it can't be opened
    Engine::Value userData;
};
class OpenFormFailure : public EventKind<OpenFormFailure, UnopenedForm>
{
};

// Opens, stacks and closes the forms of the game.
class Forms : public Module
{
public:
    // Groups lie below `root`, the node that the canvas scaler sits on.
    void SetRoot(Engine::Node* root) { mRoot = root; }
    // The component that each new group gets, by name; it must be a FormGroupHelper.
    void SetGroupHelper(std::string component) { mHelperName = std::move(component); }
    // Whether groups and backgrounds keep clear of the phone's notch.
    bool IsBangsHeight() const { return mIsBangsHeight; }
    void SetIsBangsHeight(bool isOn) { mIsBangsHeight = isOn; }

    FormGroup* AddGroup(const std::string& name, int depth);
    FormGroup* Group(const std::string& name) const; // none when there is no such group

    // The layout is packaged, so the form stands when the call returns: OnInit and OnOpen have run. Answers a serial
    // id, also for one that failed (see OpenFormFailure) or that has closed itself already.
    int Open(const std::string& assetPath, const std::string& groupName, bool pausesCovered = false,
             Engine::Value userData = {});
    void Close(Form* form, Engine::Value userData = {});
    void Close(int serialId, Engine::Value userData = {});
    // How long a closed form waits to be opened again; much longer if it was opened more often. Then it goes with its
    // layout and all that it holds. Of many, one goes at once.
    void SetPatience(float seconds) { mPatience = seconds; }
    void CloseAll(Engine::Value userData = {});
    // Brings a form to the top of its group.
    void Refocus(Form* form, Engine::Value userData = {});

    bool IsLoading(const std::string& assetPath) const; // its opening has begun and not ended
    bool Has(const std::string& assetPath) const { return Find(assetPath) != nullptr; }
    Form* Find(const std::string& assetPath) const;
    Form* Find(int serialId) const;
    std::vector<Form*> FindAll(const std::string& assetPath) const;
    std::vector<Form*> All() const;

    void Update(float seconds, float realSeconds) override;
    void Shutdown() override;

private:
    struct Idle
    {
        Engine::Ref<Form> form;
        double until;
    };

    Form* Instance(const std::string& assetPath, FormGroup& group, const Engine::Value& userData);
    void GiveUpIdle();
    void Close(Form* form, bool isShutdown, const Engine::Value& userData);
    void Fail(UnopenedForm form);

    Engine::Node* mRoot = nullptr;
    std::string mHelperName;
    bool mIsBangsHeight = true;
    std::vector<std::unique_ptr<FormGroup>> mGroups;
    std::map<std::string, std::vector<Idle>> mIdle; // by path, the longest first
    std::map<std::string, int> mOpenings;
    double mTime = 0;
    float mPatience = 60;
    std::vector<Engine::Ref<Form>> mToRecycle;
    std::vector<std::string> mOpening;
    int mLastSerialId = 0;
};

}
