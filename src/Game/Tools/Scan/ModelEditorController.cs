/*
 * Stands one figure on a battle stage beside lists of models and clips, and lets the field fill
 * with more to see what they do to the frame rate. Open builds the stage, hands its camera to the
 * screen and chooses the first hero; from then on OnFrame measures, zooms, turns the figure or
 * drops another where the ground is clicked. The figure in obj is replaced with each choice, while
 * the crowd stays until OnClear. Nothing is edited here, so leaving asks no question.
 */
namespace Sixways.Game.Tools;

/// <summary>
/// Looks at the game's figures: one to be turned and played clip by clip, and as many more as are clicked onto the ground, with the frames
/// that they cost.
/// </summary>
public sealed class ModelEditorController : UIComponent
{
    private const string GUI_PATH = "ModelEditorPanel", Models = "ModelPrefabs";
    private const float UpdateInterval = 0.5f, DegreesAUnit = 0.6f, FirstView = 2.8f, LeastView = 1.6f, MostView = 7.4f,
        ViewStep = 0.4f, ClickRoom = 6;

    private const float RoadEnd = 30, FieldWide = 11, FieldDeep = 6;
    private const int More = 20;

    private static readonly float[] Roads = [-4, -2, 0, 2];
    private static readonly Box Window = new(16, 156, 880, 495);
    private static readonly string[] Kinds = ["Hero", "Monster"];

    private readonly List<SceneObject> crowd = [];
    private UIEndlessList modelGrid = null!, clipGrid = null!;
    private Label crowdLab = null!;
    private Camera camera = null!;
    private string path = "";
    private int kind;
    private SceneObject? obj;
    private float lastInterval;
    private int frames;
    private bool isTurning;

    public static void Open()
    {
        var stage = Resources.Load<Template>("Stage/BattleStage")!.Create();
        // Trees keep off roads.
        stage.Get<Battlefield>()!.Paths = [.. Roads.Select(z => new[] { new Vector3(-RoadEnd, 0, z), new Vector3(RoadEnd, 0, z) })];
        var screen = Create<ModelEditorController>(GUI_PATH);
        screen.camera = stage.Below<Camera>()!;
        (screen.camera.Viewport, screen.camera.FieldOfView) = (Window, FirstView);
        screen.OpenPage(0);
        screen.OnChoose(screen.PathsOf(Kinds[0])[0]);
    }

    public override bool GoBack()
    {
        OnEnterGame();
        return true;
    }

    protected override void OnFrame()
    {
        Measure();
        // Only the wheel's sign counts, so a frame moves the view by one step of 0.4 at most:
        // three steps from 2.8 reach the closest view, 1.6.
        if (Pointer.Wheel != 0 && Window.Contains(Pointer.Position))
            camera.FieldOfView = Math.Clamp(camera.FieldOfView - MathF.Sign(Pointer.Wheel) * ViewStep, LeastView, MostView);
        // Decided at the press and kept until the next one, so a drag that starts on the panel
        // does not turn the figure when it slides onto the stage.
        if (Pointer.Pressed)
            isTurning = !Pointer.OverInterface;
        if (!isTurning)
            return;
        if (Pointer.Held && obj is not null)
            obj.Transform.LocalEuler -= new Vector3(0, Pointer.Moved.X * DegreesAUnit, 0);
        else if (Pointer.Released && Pointer.Total.Length() < ClickRoom)
            AddWhereClicked();
    }

    private void Measure()
    {
        frames++;
        // The pattern sets passed whether or not the interval is over, and it is the divisor
        // below: 30 frames in 0.5 seconds show as 60.00.
        if (Clock.SinceStart - lastInterval is var passed && passed < UpdateInterval)
            return;
        crowdLab.Text = LanguageTool.GetText("model_crowd", crowd.Count, $"{frames / passed:0.00}");
        (frames, lastInterval) = (0, (float)Clock.SinceStart);
    }

    /// <summary>
    /// Sorted, because the file system promises no order and Open takes the first entry.
    /// </summary>
    private List<string> PathsOf(string kind) =>
    [
        .. Directory.GetFiles(Path.Combine(PackagedTables.ShippedContent, "models", Models, kind), "*.xml")
            .Select(file => $"{Models}/{kind}/{Path.GetFileNameWithoutExtension(file)}").Order(),
    ];

    private void OpenPage(int page)
    {
        kind = page;
        modelGrid.Show(PathsOf(Kinds[kind]), (Button button, string model) =>
        {
            button.Text = Path.GetFileName(model);
            button.SetClick(() => OnChoose(model));
        });
    }

    private void OnChoose(string model)
    {
        path = model;
        obj?.Destroy();
        obj = Make(path, Vector3.Zero);
        clipGrid.Show(obj.Below<Animator>()?.Clips ?? [], (Button button, string clip) =>
        {
            button.Text = clip;
            button.SetClick(() => OnShowSkill(clip));
        });
    }

    private void OnShowSkill(string clip) => obj?.Below<Animator>()?.Play(clip);

    private static SceneObject Make(string model, Vector3 place)
    {
        var figure = Resources.Load<Template>(model)!.Create();
        (figure.Transform.LocalPosition, figure.Transform.LocalEuler) = (place, Agents.HeroFacing);
        return figure;
    }

    private void AddWhereClicked()
    {
        var ray = camera.Ray(Pointer.Position);
        // The ray reaches height 0 where Origin.Y + t * Direction.Y = 0: from height 10 with a
        // Direction.Y of -0.5, t is 20.
        AddToCrowd(path, ray.At(ray.Origin.Y / -ray.Direction.Y).OnGround());
    }

    /// <summary>Of all models of the open page, anywhere on the field.</summary>
    private void OnMore()
    {
        var models = PathsOf(Kinds[kind]);
        for (var count = 0; count < More; count++)
            AddToCrowd(models[Random.Shared.Next(models.Count)], new(Anywhere(FieldWide), 0, Anywhere(FieldDeep)));

        // NextSingle runs from 0 to just under 1, which is spread here over both sides of the
        // middle: 0.75 with a reach of 11 gives 5.5.
        static float Anywhere(float reach) => (Random.Shared.NextSingle() * 2 - 1) * reach;
    }

    private void AddToCrowd(string model, Vector3 place)
    {
        var figure = Make(model, place);
        // The count is read before the figure joins, so the first walks, the second rests, and so
        // on in turn.
        figure.Below<Animator>()?.Play(crowd.Count % 2 == 0 ? "Walk" : Animator.Rest);
        crowd.Add(figure);
    }

    private void OnClear()
    {
        crowd.ForEach(figure => figure.Destroy());
        crowd.Clear();
    }

    private void OnEnterGame() => Workshop.Leave();
}
