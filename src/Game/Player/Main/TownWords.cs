/*
 * Lays a click area over each person added and, on a click, shows that person's name and line on a
 * sheet above the head. Add pairs the person with a reach, which OnLateFrame keeps at the same
 * place and scale and destroys once the person is gone. Say sets Speaker and starts a timer; Hush
 * ends the speech when that runs out, or when the speaker or this component goes inactive.
 */
namespace Sixways.Game.Player;

/// <summary>Whoever is about in the town answers a click: over his head stands what is said of him.</summary>
public sealed class TownWords : Component
{
    private const string Greeting = "Show";
    private const float SecondsToRead = 5, Gap = 18, Rim = 12;

    /// <summary>What a person takes up, in his own measure.</summary>
    private static readonly Vector3 Body = new(1.2f, 2.2f, 0);

    private readonly Dictionary<SceneObject, SceneObject> reaches = [];
    private SceneObject word = null!;
    private Paper sheet = null!;
    private Label nameLab = null!, lineLab = null!;

    /// <summary>Whoever is being read stands still.</summary>
    public SceneObject? Speaker { get; private set; }

    public void Add(SceneObject person, string name, string line)
    {
        var reach = SceneObject.Create(person.Name, Object);
        var box = reach.Add<HitBox>();
        (box.Centre, box.Size) = (new(0, Body.Y / 2, 0), Body);
        ClickListener.Of(reach).SetClick(_ => Say(person, name, line));
        reaches[person] = reach;
    }

    protected override void OnLateFrame()
    {
        foreach (var (person, reach) in reaches)
        {
            if (!person.Alive())
            {
                reach.Destroy();
                // Dictionary in current .NET allows Remove inside its own foreach; adding an entry
                // here would make the loop throw.
                reaches.Remove(person);
                continue;
            }
            reach.Active = person.Active;
            (reach.Transform.LocalPosition, reach.Transform.LocalScale) = (person.Transform.LocalPosition, person.Transform.LocalScale);
        }
        if (Speaker is { ActiveInTree: false })
            Hush();
    }

    protected override void OnDeactivated() => Hush();

    private void Say(SceneObject person, string name, string line)
    {
        Speaker = person;
        (nameLab.Text, lineLab.Text, word.Active) = (LanguageTool.GetText(name), LanguageTool.GetText(line), true);
        var head = person.Transform.LocalPosition + new Vector3(0, Body.Y * person.Transform.LocalScale.Y, 0);
        // How far the sheet's centre may lie from the middle: a sheet of 300 on a screen of 1000
        // gets 350 - 12 = 338. A head at 400 then leaves the sheet at 338, and TailAt becomes 62.
        var widest = (Screen.Size.X - sheet.Width) / 2 - Rim;
        var place = Math.Clamp(head.X, -widest, widest);
        sheet.Transform.LocalPosition = new(place, head.Y + Gap + sheet.Height / 2f, 0);
        sheet.TailAt = head.X - place;
        person.Transform.LocalEuler = default;
        person.Get<Animator>()?.Play(Greeting);
        // The timer of an earlier click would otherwise cut the new words short.
        Cancel(Hush);
        After(SecondsToRead, Hush);
    }

    private void Hush()
    {
        Speaker = null;
        word.Active = false;
    }
}
