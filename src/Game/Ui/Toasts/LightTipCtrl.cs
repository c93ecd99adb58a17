namespace Sixways.Game.Ui;

/// <summary>A long text that stays until it is closed; debug builds show errors in it.</summary>
public sealed class LightTipCtrl : UIComponent
{
    private Label mTipContent = null!;

    public static SceneObject Create(string content)
    {
        var tip = Create<LightTipCtrl>("LightTipPanel");
        tip.mTipContent.Text = content;
        return tip.Object;
    }
}
