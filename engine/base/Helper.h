// Work beside the game: on threads of its own or, where a machine lends none, in the time that frames leave over.
#pragma once
#include <functional>
#include <future>
#include <memory>

class Helper {
public:
    // `piece` does a part of the work and tells whether there may be more; when there isn't, it is asked again after a
    // wake(). Several hands work side by side.
    explicit Helper(std::function<bool()> piece, int hands = 1);
    ~Helper(); // waits for the pieces that have been begun
    Helper(const Helper&) = delete;
    void wake();

    static bool hasThreads();
    static int mostHands(); // that are of use on this machine, beside the game itself
    // Where there are no threads: does pieces of everybody's work until so much time is up.
    static void useTime(double seconds);

    // Work that is done once, by helpers that all share.
    template<class Work> static auto ask(Work work) {
        using Result = std::invoke_result_t<Work>;
        auto task = std::make_shared<std::packaged_task<Result()>>(std::move(work));
        share([task] { (*task)(); });
        return task->get_future();
    }

private:
    static void share(std::function<void()> work);
    struct Hands;
    std::unique_ptr<Hands> hands;
};
