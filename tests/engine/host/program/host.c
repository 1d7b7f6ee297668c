/* The smallest host app: it starts the player, greets it, and ends it when it has greeted back. */
#include "engine/host/player.h"

#include <stdio.h>
#include <string.h>

static const char* answer(void* host, const char* object, const char* operation, const char* text)
{
    int* greeted = host;
    printf("%s.%s: %s\n", object, operation, text);
    if (strcmp(operation, "Greet") == 0 && strcmp(text, "Good morning, 猫!") == 0) {
        *greeted = 1;
        player_quit();
    }
    return NULL;
}

int main(void)
{
    int greeted = 0;
    player_send("Greeter", "Greet", "猫");
    if (player_run("{\"greeting\":\"Good morning\"}", answer, &greeted) != 0)
        return 1;
    return greeted ? 0 : 2;
}
