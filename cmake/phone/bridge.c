// What clang 19 calls by other names than emscripten's older libraries do.
#include <stdint.h>

int __main_argc_argv(int count, char** words);
int bridge(int count, char** words) __asm__("main");
int bridge(int count, char** words) { return __main_argc_argv(count, words); }

struct Jump {
    void* call;
    uint32_t label;
};
void __wasm_setjmp(struct Jump* jump, uint32_t label, void* call) {
    jump->call = call;
    jump->label = label;
}
uint32_t __wasm_setjmp_test(struct Jump* jump, void* call) { return jump->call == call ? jump->label : 0; }
