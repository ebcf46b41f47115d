// The shaders that draw the interface. What they read of each piece is Painter::Quad.
#pragma once
#include "engine/render/gpu/Shader.h"

enum PainterKind { ShapeKind, GlowKind, LetterKind, PictureKind, FadingKind }; // their numbers in there
enum PainterUnit { PictureUnit, LetterUnit, ClipUnit };

Shader makePainterShader();
Shader makeFadingPainterShader(); // draws letters that fade, too
