/* A host app: opens one lesson after the other, by their launch parameters, and closes each at the next line of its
   standard input. At the end of that it ends at once, whatever is played, and so it does in the answer to the operation
   ENDS_IN. */
#include "engine/host/player.h"

#include <pthread.h>
#include <stdio.h>
#include <stdlib.h>
#include <string.h>

static const char* answer(void* host, const char* object, const char* operation, const char* text)
{
    (void)host, (void)object, (void)text;
    const char* last = getenv("ENDS_IN");
    if (last && strcmp(operation, last) == 0)
        exit(0);
    if (strcmp(operation, "CallAndroidUnload") == 0) /* the child has left by itself */
        player_quit();
    return NULL;
}

static void* wait_for_line(void* unused)
{
    for (int read; (read = getchar()) != '\n';) {
        if (read == EOF)
            exit(0);
    }
    player_quit();
    return unused;
}

int main(int count, char** lessons)
{
    for (int i = 1; i < count; ++i) {
        pthread_t closer;
        pthread_create(&closer, NULL, wait_for_line, NULL);
        if (player_run(lessons[i], answer, NULL) != 0)
            return i;
        pthread_join(closer, NULL);
    }
    return 0;
}
