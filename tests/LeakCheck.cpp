// Fontconfig refers to its own memory by offsets, which the leak check cannot follow. What we leak of Pango's or
// Cairo's objects is allocated elsewhere and still found.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
