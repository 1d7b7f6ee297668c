// Fontconfig refers to its own memory by offsets, which the leak check cannot follow. What we leak of Pango's or
// Cairo's objects is allocated elsewhere and still found. With a server and a client in one process, the web socket
// library keeps a little memory of its own, once.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libwebsockets\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

// Graphics drivers keep things in their own memory until the end. They stay loaded, or the check would not find it
// there.
extern "C" int dlclose(void*) { return 0; }
