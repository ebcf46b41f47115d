// Tries the ads by hand, without waiting for them.
#pragma once
#include "engine/ui/elements/TextInput.h"

class Button;

// Marks of scenes that carry the SDK by hand.
class TavroSdkLog : public Component {
    COMPONENT(TavroSdkLog, Component)
public:
    inline static Ref<TavroSdkLog> INSTANCE;

private:
    void onCreate() override { INSTANCE = this, object().keepAcrossScenes(); }
};
class NativeAdView : public Component {
    COMPONENT(NativeAdView, Component)
public:
    inline static Ref<NativeAdView> INSTANCE;

private:
    Ref<Button> btnClose;
};

namespace TavroTest {

// A figure's parts, as the test scene would load them.
struct ItemData {
    RECORD(ItemData)
    float x = 0, y = 0, width = 0, height = 0;
};
struct SkinData {
    RECORD(SkinData)
    std::map<std::string, std::map<std::string, ItemData>> def;
};
struct SlotData {
    RECORD(SlotData)
    std::string name, bone, attachment;
};
struct DataTest {
    RECORD(DataTest)
    std::vector<SlotData> slots;
    std::vector<SkinData> skins;
};

class TestScene : public Component {
    COMPONENT(TestScene, Component)
public:
    inline static Ref<TestScene> INSTANCE;

private:
    void onCreate() override;
    Ref<Button> btnTestShowInterstitial, btnTestShowRewarded;
    Ref<Button> btnTestShowCollap, btnTestHideCollap; // for banners that fold up, once there are any
    Ref<TextInput> inputSize;
};

} // namespace TavroTest
