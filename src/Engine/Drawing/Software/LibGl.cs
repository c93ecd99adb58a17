/*
 * Binds functions of libGL and libX11, and tells through IsSoftware whether Mesa's llvmpipe draws
 * the window. That check asks for the system first, then for the library and its glClipControl,
 * and only then for the renderer's name, so that other systems load nothing; a null name gives
 * false. MesaFences uses the syncs, TextureUpload the pixel calls, and TextureThread the GLX calls
 * for its second context.
 */
using System.Runtime.InteropServices;

namespace Sixways.Engine;

/// <summary>The calls of OpenGL and GLX that software rendering on Linux needs and Raylib does not offer.</summary>
internal static unsafe class LibGl
{
    private const string Gl = "libGL.so.1", X11 = "libX11.so.6";
    private const int Renderer = 0x1F01;

    /// <summary>Whether the window is drawn by Mesa's software rendering, in a version that can turn pictures upside down.</summary>
    public static bool IsSoftware => OperatingSystem.IsLinux()
        && NativeLibrary.TryLoad(Gl, out var library) && NativeLibrary.TryGetExport(library, "glClipControl", out _)
        && Marshal.PtrToStringUTF8(GetString(Renderer))?.StartsWith("llvmpipe") == true;

    /// <summary>
    /// Returns a pointer because the text belongs to the driver; with a string as the return type,
    /// the runtime would try to free it.
    /// </summary>
    [DllImport(Gl, EntryPoint = "glGetString")]
    private static extern nint GetString(int name);

    /// <summary>
    /// With null for the pixels it only makes room, which is how TextureUpload.NewTexture calls it.
    /// </summary>
    [DllImport(Gl, EntryPoint = "glTexImage2D")]
    public static extern void TexImage2D(
        int target, int level, int inner, int width, int height, int border, int format, int type, void* pixels);

    [DllImport(Gl, EntryPoint = "glTexSubImage2D")]
    public static extern void TexSubImage2D(
        int target, int level, int x, int y, int width, int height, int format, int type, void* pixels);

    /// <summary>
    /// The value holds for later uploads too, so TextureUpload.Write sets the row length back to 0.
    /// </summary>
    [DllImport(Gl, EntryPoint = "glPixelStorei")]
    public static extern void PixelStore(int what, int value);

    [DllImport(Gl, EntryPoint = "glFlush")]
    public static extern void Flush();

    [DllImport(Gl, EntryPoint = "glFinish")]
    public static extern void Finish();

    [DllImport(Gl, EntryPoint = "glClipControl")]
    public static extern void ClipControl(int origin, int depths);

    [DllImport(Gl, EntryPoint = "glFenceSync")]
    public static extern nint NewSync(int condition, int flags);

    /// <summary>
    /// Ignores 0, which MesaFences.Hold passes while it has no oldest sync yet.
    /// </summary>
    [DllImport(Gl, EntryPoint = "glDeleteSync")]
    public static extern void DeleteSync(nint sync);

    [DllImport(Gl, EntryPoint = "glGetSynciv")]
    public static extern void AskSync(nint sync, int what, int room, out int length, out int value);

    [DllImport(Gl, EntryPoint = "glXGetCurrentDisplay")]
    public static extern nint CurrentDisplay();

    [DllImport(Gl, EntryPoint = "glXGetCurrentContext")]
    public static extern nint CurrentContext();

    /// <summary>
    /// Returns 0 on success, as ConfigValue does; TextureThread.Open uses the value only then.
    /// </summary>
    [DllImport(Gl, EntryPoint = "glXQueryContext")]
    public static extern int QueryContext(nint display, nint context, int what, out int value);

    /// <summary>
    /// The wanted list is pairs of name and value, ended by a 0. The caller owns the returned array
    /// and must hand it to Free.
    /// </summary>
    [DllImport(Gl, EntryPoint = "glXChooseFBConfig")]
    public static extern nint* ChooseConfig(nint display, int screen, int[] wanted, out int count);

    [DllImport(Gl, EntryPoint = "glXGetFBConfigAttrib")]
    public static extern int ConfigValue(nint display, nint config, int what, out int value);

    [DllImport(Gl, EntryPoint = "glXCreatePbuffer")]
    public static extern nint CreateSurface(nint display, nint config, int[] wanted);

    /// <summary>
    /// The new context sees the textures of the shared one, which is why TextureThread.Open passes
    /// the window's own.
    /// </summary>
    [DllImport(Gl, EntryPoint = "glXCreateContextAttribsARB")]
    public static extern nint CreateContext(nint display, nint config, nint shared, int direct, int[] wanted);

    [DllImport(Gl, EntryPoint = "glXDestroyContext")]
    public static extern void DestroyContext(nint display, nint context);

    /// <summary>
    /// Acts on the calling thread only; zeros for both surfaces and the context release what is
    /// current there.
    /// </summary>
    [DllImport(Gl, EntryPoint = "glXMakeContextCurrent")]
    public static extern bool MakeCurrent(nint display, nint draw, nint read, nint context);

    [DllImport(X11, EntryPoint = "XDefaultScreen")]
    public static extern int DefaultScreen(nint display);

    [DllImport(X11, EntryPoint = "XFree")]
    public static extern void Free(void* memory);
}
