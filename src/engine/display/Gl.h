#pragma once
// OpenGL 3.3 core, as the system's own library exports it.
#define GL_GLEXT_PROTOTYPES
#include <GL/glcorearb.h>
