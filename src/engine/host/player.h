/* The player, as a host app sees it. Every text is UTF-8.

   The player plays on the thread that runs it, and talks to its host in names and texts. What takes long is answered at
   once and told later, with a message. */
#ifndef PLAYER_H
#define PLAYER_H

#ifdef __cplusplus
extern "C" {
#endif

/* The player asks its host, on the player's thread: an operation of one of the host's objects, both by name, with one
   text. The answer may be NULL; else it has to last until the next question. */
typedef const char* (*player_answer)(void* host, const char* object, const char* operation, const char* text);

/* Plays until player_quit, then returns 0; other numbers are failures, which the log explains: there is one player, and
   while it runs it cannot be run again. The launch parameters are JSON, "" when there are none, or NULL when they come
   later, as a message. */
int player_run(const char* launch_parameters, player_answer answer, void* host);

/* These may be called on any thread and at any time, also before the player runs. */

/* A text for a method of one of the player's objects, both by name; the text may be NULL. Messages arrive in the order
   in which they were sent, and those that come too early wait for the first scene. */
void player_send(const char* object, const char* method, const char* text);
void player_set_muted(int muted); /* the switch that silences a phone */
void player_quit(void); /* does nothing while no player runs */

#ifdef __cplusplus
}
#endif

#endif
