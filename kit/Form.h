#pragma once

#include "engine/base/Value.h"
#include "engine/scene/Component.h"

#include <string>

namespace Kit {

class FormGroup;

// The logic on the uppermost node of a screen, dialog or pop-up. An instance is made once and opened again and again.
class Form : public Engine::Component
{
public:
    // Once, when the instance is made; its layout is in place and all rectangles are right.
    virtual void OnInit(const Engine::Value& userData) { (void)userData; }
    // The instance lies ready for another opening.
    virtual void OnRecycle() {}
    virtual void OnOpen(const Engine::Value& userData);
    virtual void OnClose(bool isShutdown, const Engine::Value& userData);
    using Component::OnPause; // the phone's, which the next one would hide
    // A form that pauses those below it came to lie above this one, and left again.
    virtual void OnPause();
    virtual void OnResume();
    // Any form came to lie above this one, and left again.
    virtual void OnCover() {}
    virtual void OnReveal() {}
    virtual void OnRefocus(const Engine::Value& userData) { (void)userData; }
    // Every frame while it is open and not paused.
    virtual void OnUpdate(float seconds, float realSeconds) { (void)seconds, (void)realSeconds; }
    virtual void OnDepthChanged(int groupDepth, int depthInGroup) { (void)groupDepth, (void)depthInGroup; }
    virtual void SetIsVisible(bool isVisible);

    int SerialId() const { return mSerialId; } // 0 while it is closed
    bool IsOpen() const { return mSerialId != 0; }
    const std::string& AssetPath() const { return mAssetPath; }
    FormGroup* Group() const { return mGroup; }
    int DepthInGroup() const { return mDepth; } // from 1, the uppermost has the largest

private:
    friend class Forms;
    friend class FormGroup;

    int mSerialId = 0, mDepth = 0;
    std::string mAssetPath;
    FormGroup* mGroup = nullptr;
    bool mPausesCovered = false, mIsPaused = false, mIsCovered = false;
};

}
