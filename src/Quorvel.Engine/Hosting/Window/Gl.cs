using System.Runtime.InteropServices;
using Raylib_cs;

namespace Quorvel.Engine;

/// <summary>The OpenGL functions that the window library loads, but doesn't offer. Valid once the window is open.</summary>
sealed unsafe class Gl
{
    public const int
        TextureArray = 0x8C1A, Framebuffer = 0x8D40, ReadFramebuffer = 0x8CA8, FirstColor = 0x8CE0, Rgba = 0x1908, Rgba8 = 0x8058, UnsignedByte = 0x1401,
        UnsignedShort = 0x1403, Triangles = 4, MaxLevel = 0x813D, ColorBuffer = 0x4000, Nearest = 0x2600;

    public readonly delegate* unmanaged<void> Flush;
    public readonly delegate* unmanaged<uint, void> Clear;
    public readonly delegate* unmanaged<int, int, int, void> TexParameter;
    public readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void*, void> TexSubImage;
    public readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, void*, void> TexImage;
    public readonly delegate* unmanaged<int, uint*, void> GenTextures;
    public readonly delegate* unmanaged<int, uint, void> BindTexture;
    public readonly delegate* unmanaged<int, int, uint, int, int, void> FramebufferTextureLayer;
    public readonly delegate* unmanaged<int, uint, void> BindFramebuffer;
    public readonly delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void> BlitFramebuffer;
    public readonly delegate* unmanaged<int, int, int, void*, int, void> DrawElementsBaseVertex;
    public readonly delegate* unmanaged<int, int, int, int, int, int, void*, void> ReadPixels;

    public Gl()
    {
        nint library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        Flush = (delegate* unmanaged<void>)Get("glFlush");
        Clear = (delegate* unmanaged<uint, void>)Get("glClear");
        TexParameter = (delegate* unmanaged<int, int, int, void>)Get("glTexParameteri");
        TexSubImage = (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void*, void>)Get("glTexSubImage3D");
        TexImage = (delegate* unmanaged<int, int, int, int, int, int, int, int, int, void*, void>)Get("glTexImage3D");
        GenTextures = (delegate* unmanaged<int, uint*, void>)Get("glGenTextures");
        BindTexture = (delegate* unmanaged<int, uint, void>)Get("glBindTexture");
        FramebufferTextureLayer = (delegate* unmanaged<int, int, uint, int, int, void>)Get("glFramebufferTextureLayer");
        BindFramebuffer = (delegate* unmanaged<int, uint, void>)Get("glBindFramebuffer");
        BlitFramebuffer = (delegate* unmanaged<int, int, int, int, int, int, int, int, int, int, void>)Get("glBlitFramebuffer");
        DrawElementsBaseVertex = (delegate* unmanaged<int, int, int, void*, int, void>)Get("glDrawElementsBaseVertex");
        ReadPixels = (delegate* unmanaged<int, int, int, int, int, int, void*, void>)Get("glReadPixels");

        nint Get(string name) => *(nint*)NativeLibrary.GetExport(library, "glad_" + name);
    }
}
