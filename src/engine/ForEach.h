// FOR_EACH(macro, a, b, c) writes macro(a) macro(b) macro(c); up to 640 names. Sixteen a step, since the compiler reads
// all that is written once more for each possible step, in every file that sees a described class.
#pragma once

#define FE_PARENS ()
#define FE_EXPAND(...) FE_EXPAND3(FE_EXPAND3(FE_EXPAND3(__VA_ARGS__)))
#define FE_EXPAND3(...) FE_EXPAND2(FE_EXPAND2(FE_EXPAND2(__VA_ARGS__)))
#define FE_EXPAND2(...) FE_EXPAND1(FE_EXPAND1(FE_EXPAND1(__VA_ARGS__)))
#define FE_EXPAND1(...) __VA_ARGS__
#define FE_AGAIN() FE_1
#define FE_1(m, a, ...) m(a) __VA_OPT__(FE_2(m, __VA_ARGS__))
#define FE_2(m, a, ...) m(a) __VA_OPT__(FE_3(m, __VA_ARGS__))
#define FE_3(m, a, ...) m(a) __VA_OPT__(FE_4(m, __VA_ARGS__))
#define FE_4(m, a, ...) m(a) __VA_OPT__(FE_5(m, __VA_ARGS__))
#define FE_5(m, a, ...) m(a) __VA_OPT__(FE_6(m, __VA_ARGS__))
#define FE_6(m, a, ...) m(a) __VA_OPT__(FE_7(m, __VA_ARGS__))
#define FE_7(m, a, ...) m(a) __VA_OPT__(FE_8(m, __VA_ARGS__))
#define FE_8(m, a, ...) m(a) __VA_OPT__(FE_9(m, __VA_ARGS__))
#define FE_9(m, a, ...) m(a) __VA_OPT__(FE_10(m, __VA_ARGS__))
#define FE_10(m, a, ...) m(a) __VA_OPT__(FE_11(m, __VA_ARGS__))
#define FE_11(m, a, ...) m(a) __VA_OPT__(FE_12(m, __VA_ARGS__))
#define FE_12(m, a, ...) m(a) __VA_OPT__(FE_13(m, __VA_ARGS__))
#define FE_13(m, a, ...) m(a) __VA_OPT__(FE_14(m, __VA_ARGS__))
#define FE_14(m, a, ...) m(a) __VA_OPT__(FE_15(m, __VA_ARGS__))
#define FE_15(m, a, ...) m(a) __VA_OPT__(FE_16(m, __VA_ARGS__))
#define FE_16(m, a, ...) m(a) __VA_OPT__(FE_AGAIN FE_PARENS (m, __VA_ARGS__))
#define FOR_EACH(macro, ...) __VA_OPT__(FE_EXPAND(FE_1(macro, __VA_ARGS__)))
