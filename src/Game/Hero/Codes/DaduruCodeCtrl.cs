/*
 * Lists the codes with their total value; each sign is filled from the table by its place and
 * opens its own screen.
 */
namespace Sixways.Game.Hero;

/// <summary>The balcony of the codes, each above the thing that it swears by.</summary>
public sealed class DaduruCodeCtrl : UIRootComponent
{
    private const string PATH = "DaduruCodePanel";

    private Label curCodeValueLab = null!;
    private DaduruCodeItem[] codeList = [];

    private static DaduruCodeMgr Codes => DaduruCodeMgr.Instance;

    [Function(WndType.DaduruCode)]
    public static DaduruCodeCtrl Create() => Create<DaduruCodeCtrl>(PATH);

    protected override void DrawState()
    {
        curCodeValueLab.Text = $"{Codes.TotalValue:N0}";
        // Signs beyond the last code get null and hide themselves. Codes beyond the last sign are
        // not shown.
        foreach (var (place, item) in codeList.Index())
            item.Init(Codes.Growth.Codes.Values.ElementAtOrDefault(place));
    }

    private void OnAttributes() => AttributeCtrl.Create(LanguageTool.GetText("code_total_prop"), Codes.GetTotalProp(), point: 1);
}
