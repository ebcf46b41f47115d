// The analytics service: what players do goes out, and the values for RemoteConfig come in.
#pragma once
#include <string>

#include "engine/base/Event.h"

namespace AnalyticsManager {
inline bool serviceInitialized = false; // the service can be used
inline Event<> eventRemoteConfigLoaded; // RemoteConfig::CONFIG() has the fetched values

// Returns at once; the values come later, or never.
void Init();
// An event with the parameter success = 1.
void Log(std::string_view key);

// Given, and not called by the game yet

// Single values as the service has them; `def` without one, or when it is of another type.
std::string GetStringValueConfig(std::string_view key, std::string_view def);
int GetIntValueConfig(std::string_view key, int def);
bool GetBoolValueConfig(std::string_view key, bool def);
float GetFloatValueConfig(std::string_view key, float def);
} // namespace AnalyticsManager
