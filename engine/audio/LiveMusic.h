// Music that is played while it is heard: a twentieth of a second at a time, into the queues of OpenAL's sources. Where
// there are threads one of them does it, so that music goes on while a scene loads; all of this may be called from any.
#pragma once
#include <atomic>
#include <map>
#include <mutex>

#include "engine/audio/music/ScorePlayer.h"

class LiveMusic {
public:
    void begin(unsigned source, ScorePlayer player); // whose band stays until end()
    void end(unsigned source);
    bool isOver(unsigned source);
    float place(unsigned source); // seconds into the piece, as it is heard

    void playOn(); // fills all queues

    std::atomic<float> busy = 0; // how much the player does: 0 to 1

    static const int partsAhead; // of each queue

private:
    struct Stream {
        ScorePlayer player;
        std::vector<unsigned> free; // buffers
        int queued = 0;
        std::array<float, 2> last{}; // samples
    };
    void playOn(unsigned source, Stream& stream);

    std::mutex mutex;
    std::map<unsigned, Stream> streams; // by source
};
