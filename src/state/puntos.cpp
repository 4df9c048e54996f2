#include "state/puntos.h"

GameState Puntos;
