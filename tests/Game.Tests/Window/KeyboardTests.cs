namespace Sixways.Game.Tests.Window;

public sealed class KeyboardTests
{
    private const string Title = "Keyboard";

    /// <summary>
    /// Quick hands, or a long frame: Control was down before, and is up again by the time the game hears of the letter. In the other case
    /// all of it falls into one frame.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AShortcutCountsHoweverShortlyItIsStruck(bool isControlFirst)
    {
        using var app = Application.Windowed(title: Title);
        using var desktop = new Desktop(Title);
        var typist = SceneObject.Create("Typist").Add<Typist>();
        (typist.Desktop, typist.IsControlFirst) = (desktop, isControlFirst);
        app.Run();
        Assert.Equal("cleo", typist.Text);
    }

    private sealed class Typist : Component
    {
        private const int LongEnough = 400;

        private Input typed = null!;
        private int frame;

        public Desktop Desktop { get; set; } = null!;
        public bool IsControlFirst { get; set; }
        public string Text => typed.Text;

        /// <summary>The window appears once there is something in it.</summary>
        protected override void OnCreated()
        {
            var place = SceneObject.Create("Name", Interface.EnsureRoot());
            place.Add<Label>().Size = new(200, 40);
            typed = place.Add<Input>();
            typed.Text = "Cobyth";
        }

        protected override void OnFrame()
        {
            switch (++frame)
            {
                case 5:
                    Desktop.Point(new(100, 100));
                    typed.Focused = true;
                    break;
                case 20 when IsControlFirst:
                    Desktop.Hold("Control_L", isDown: true);
                    break;
                case 30:
                    if (!IsControlFirst)
                        Desktop.Hold("Control_L", isDown: true);
                    Desktop.Strike("a");
                    Desktop.Hold("Control_L", isDown: false);
                    break;
                case 40:
                    Desktop.Type("cleo");
                    break;
                case > 50 when typed.Text.EndsWith("leo", StringComparison.Ordinal) || frame > LongEnough:
                    Application.Quit();
                    break;
            }
        }
    }
}
