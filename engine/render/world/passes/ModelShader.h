// The shaders that draw models. What they read of each is DrawnModel::Record.
#pragma once
#include "engine/render/gpu/Shader.h"

// Plain ones, GLASS, or those that are OPENED where they would hide the hero.
Shader makeModelShader(const char* name, std::string_view kind = {});
Shader makeModelShadowShader();
Shader makeFadingShadowShader(); // of what gives way
Shader makeHeroShader();         // in a plain grey, to measure how much of him is seen
