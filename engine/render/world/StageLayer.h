// Where they stand who are filmed for the interface alone. No camera looks there, and they move all the same.
#pragma once

constexpr int stageLayer = 30;
