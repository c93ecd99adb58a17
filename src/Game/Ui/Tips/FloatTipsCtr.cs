/*
 * Create builds the tip, puts it on the top layer, fills it and only then places it. That order is
 * needed: the position is worked out in the space of the tip's new parent, and its limits depend
 * on the height that SetInfo gives the background.
 */
namespace Sixways.Game.Ui;

/// <summary>Name and description of an item, above its picture for as long as that is held.</summary>
public sealed class FloatTipsCtr : Component
{
    private const int Lift = 150, Rim = 18, TitleRoom = 52;

    private Tip bg = null!;
    private Label title = null!, desc = null!;

    public static FloatTipsCtr Create(int id, SceneObject parent)
    {
        var tip = UIComponent.Create<FloatTipsCtr>("FloatTips");
        UIManager.GetInstance().CreateTopLayer(tip.Object);
        tip.SetInfo(id);
        tip.SetOffset(tip.Object.Parent!.Transform.ToLocal(parent.Transform.Position).AsVector2());
        return tip;
    }

    public void End() => Object.Destroy();

    private void SetInfo(int id)
    {
        GameUtil.SetItemNameById(title, id);
        desc.Text = ShownRows.Item(id) is { } item ? LanguageTool.GetText(item.Desc) : "";
        // A description 40 high gives 52 + 40 + 18 = 110, which puts the title at 55 - 30 = 25 and
        // the description at 3.
        bg.Height = TitleRoom + desc.Height + Rim;
        title.Transform.LocalPosition = title.Transform.LocalPosition with { Y = bg.Height / 2 - 30 };
        desc.Transform.LocalPosition = desc.Transform.LocalPosition with { Y = bg.Height / 2 - TitleRoom };
    }

    private void SetOffset(Vector2 anchor)
    {
        // Half the room left over on each axis; a middle within it keeps the whole background on
        // the screen.
        var reach = (Screen.Size - bg.Size) / 2;
        Transform.LocalPosition = new(Vector2.Clamp(anchor + new Vector2(0, Lift), -reach, reach), Transform.LocalPosition.Z);
    }
}
