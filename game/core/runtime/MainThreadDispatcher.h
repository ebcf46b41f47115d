// Work for the main thread from any other: one action a frame, in the order of coming. For work that can't wait, there
// is Application::post().
// Given, and not called by the game yet
#pragma once
#include <functional>

namespace MainThreadDispatcher {
void Enqueue(std::function<void()> action);
void LazyInit(); // begins to listen to the frames; on the main thread
} // namespace MainThreadDispatcher
