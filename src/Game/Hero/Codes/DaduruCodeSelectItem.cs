using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>An option of the filter: all rules, the wishes, or those that raise one attribute.</summary>
public sealed class DaduruCodeSelectItem : Widget
{
    private SubTab button = null!;
    private Action<int>? mCallback;
    private int mAttr;

    public void Init(int option, bool isChosen, Action<int> onClick)
    {
        (mAttr, mCallback) = (option, onClick);
        button.Chosen = isChosen;
        button.Text = option switch
        {
            -1 => LanguageTool.GetText("wish_list"),
            0 => LanguageTool.GetText("show_all_entry"),
            _ => GameUtil.GetAttributeText((AttributeType)option),
        };
    }

    private void OnClick() => mCallback.Call(mAttr);
}
