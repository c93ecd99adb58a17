namespace Sixways.Engine;

static class Scenes
{
    internal static void ChangeIfAsked() { }
}
