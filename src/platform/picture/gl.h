#pragma once

// Only for the source files that talk to the graphics card.

#define GL_GLEXT_PROTOTYPES  // for the types of the functions, which are looked up when the window opens
#include <SDL2/SDL_opengl.h>

#define GL_FUNCTIONS(use)                                                                                              \
    use(ActiveTexture) use(AttachShader) use(BindAttribLocation) use(BindBuffer) use(BindFramebuffer) use(BindTexture) \
        use(BlendFunc) use(BufferData) use(Clear) use(ClearColor) use(CompileShader) use(CreateProgram)                \
            use(CreateShader) use(DeleteTextures) use(DrawElements) use(Enable) use(Disable)                           \
                use(EnableVertexAttribArray) use(Finish) use(FramebufferTexture2D) use(GenBuffers)                     \
                    use(GenFramebuffers) use(GenTextures) use(GetShaderInfoLog) use(GetShaderiv)                       \
                        use(GetUniformLocation) use(LinkProgram) use(PixelStorei) use(ReadPixels) use(Scissor)         \
                            use(ShaderSource) use(TexImage2D) use(TexParameteri) use(TexSubImage2D) use(Uniform1i)     \
                                use(Uniform4f) use(UseProgram) use(VertexAttribPointer) use(Viewport)

/// The functions of OpenGL 2.1 that are used, and framebuffers. Phones have them all.
struct GL {
#define GL_DECLARE(name) decltype(&::gl##name) name;
    GL_FUNCTIONS(GL_DECLARE)
#undef GL_DECLARE
    /// Looks the functions up; needs an OpenGL context.
    void Load();
};
extern GL gl;
