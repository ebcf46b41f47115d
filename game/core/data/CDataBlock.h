// A save block: one object of its class, read from its file on first use. It is written by itself: whatever changes in
// one frame reaches the disk together, within a second, and at once when the player pays or earns something.
//
//   class DataSettings : public CDataBlock<DataSettings> {
//       RECORD(DataSettings)
//       static CValue<float>& MusicVolume() { return *instance()._musicVolume; }
//
//   protected:
//       void Init() override {
//           CDataBlock::Init();
//           _musicVolume.init(1.0f); // does nothing when the file had a value
//       }
//
//   private:
//       Saved<CValue<float>> _musicVolume;
//   };
//   DESCRIBE(DataSettings) { FIELDS(_musicVolume) }
//
// Scripts read it under its name: `expect DataSettings.musicVolume == 1`.
#pragma once
#include "engine/base/Event.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Saved.h"

// Blocks with `static constexpr bool countsTime = true`: their seconds alone are no reason to write them all the time.
template<class T>
concept CountsTime = requires { T::countsTime; };

class CDataBlockHelper {
public:
    static Event<> eventDelete; // every block forgets what it holds
    // The player begins anew.
    static void ClearDeviceData();
    // All that this frame changes is written at its end, not when its block's turn comes. Wallets and ads ask for it.
    static void saveAfterFrame() { isChanged = true; }
    static void watch(); // at the end of each frame

private:
    template<class T> friend class CDataBlock;
    struct Block {
        std::string_view file;
        bool countsTime;
        bool (*loaded)();
        std::string (*bytes)(); // loads it first
    };
    static void load(const ClassInfo& type, void* block); // stays new without a file that can be read
    static void remove(std::string_view file);
    static void follow(Block block, void (*forget)());
    static void saveLoaded();
    static void saveAll(); // forgotten ones begin anew
    static void park(void* block);
    static std::vector<Block>& followed();
    inline static bool isChanged = false;
};

template<class T> class CDataBlock {
public:
    virtual ~CDataBlock() = default;

    static T& instance() {
        if (!s_instance) {
            s_instance = new T;
            CDataBlockHelper::load(T::classInfo(), s_instance);
            static_cast<CDataBlock*>(s_instance)->Init();
        }
        return *s_instance;
    }
    // Brings all loaded blocks to their files now, and waits for the disk; the end of the frame does it without.
    static void Save() {
        instance();
        CDataBlockHelper::saveLoaded();
    }
    static void Delete() {
        Forget();
        CDataBlockHelper::remove(T::classInfo().name);
    }

protected:
    // Blocks override it, call it first, and then give each field that the file lacked its first value.
    virtual void Init() {
        CDataBlockHelper::follow({T::classInfo().name, CountsTime<T>, [] { return s_instance != nullptr; },
                                  [] { return saveRecord(instance()); }},
                                 &Forget);
    }

    // DESCRIBE finds this one first, so that scripts find the block.
    template<class Block, class Base>
    static const ClassInfo& buildClassInfo(void (*describe)(ClassBuilder<Block>&), unsigned hooks) {
        static void (*const fields)(ClassBuilder<Block>&) = describe;
        return ::buildClassInfo<Block, Base>(
            [](ClassBuilder<Block>& d) {
                d.shared([]() -> void* { return &instance(); });
                fields(d);
            },
            hooks);
    }

private:
    static void Forget() {
        if (s_instance) CDataBlockHelper::park(std::exchange(s_instance, nullptr));
    }

    inline static T* s_instance = nullptr;
};
