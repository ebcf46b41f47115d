// Four numbers at once, with one instruction each.
#pragma once

typedef float float4 __attribute__((ext_vector_type(4)));
typedef int int4 __attribute__((ext_vector_type(4)));

// The compiler's own ones become a call for each number in browsers.
inline float4 smaller(float4 a, float4 b) { return b < a ? b : a; }
inline float4 larger(float4 a, float4 b) { return a < b ? b : a; }
inline float4 clampTo(float4 value, float high) { return smaller(larger(value, float4(0)), float4(high)); }
