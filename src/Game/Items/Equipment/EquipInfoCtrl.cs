/*
 * Fills a gear tip from either an owned piece or a bare equipment id. Both Create overloads open
 * the panel through OpenAlone, while UpdateInfo refills a tip that already exists, and these paths
 * meet in RefreshInfo. That method writes the heading, picks the button group and the list, joins
 * attribute lines with suit lines and then sizes the window. It also records what it drew in
 * shown, which the forge and take-off handlers read, so a refresh has to come before those clicks.
 */
namespace Sixways.Game.Items;

/// <summary>The tip of a piece of gear, owned or only known by its id. It stands beside a hero's slots, or alone over any screen.</summary>
public sealed class EquipInfoCtrl : HeroSidePanel
{
    private const string GUI_PATH = "EquipInfoPanel";

    private KnapsackItemCtr rewardItem = null!;
    private Window window = null!;
    private Label equipName = null!, recommendDesc = null!;
    private Fact quality = null!, type = null!, weight = null!;
    private HeroStars stars = null!;
    private UIEndlessList lines = null!, tallLines = null!;
    private SceneObject knapsackBtnPart = null!, heroBtnPart = null!;
    private Button hForgeBtn = null!, hChangeBtn = null!, hGetoffBtn = null!;
    /// <summary>
    /// The id is kept beside the piece because a tip opened by id alone has a null Piece.
    /// </summary>
    private (int Id, EquipInfo? Piece) shown;

    /// <summary>The player wants another piece in this one's place.</summary>
    public event Action? Change;

    public static EquipInfoCtrl Create(OpenType openType, EquipInfo piece) => OpenAlone(openType, piece.id, piece);

    /// <summary>
    /// OpenType.None leaves both button groups inactive, and the null piece makes RefreshInfo draw
    /// level 1 and star 0.
    /// </summary>
    public static EquipInfoCtrl Create(int equipId) => OpenAlone(OpenType.None, equipId, null);

    public void UpdateInfo(OpenType openType, EquipInfo piece) => RefreshInfo(openType, piece.id, piece);

    private static EquipInfoCtrl OpenAlone(OpenType openType, int equipId, EquipInfo? piece)
    {
        // The panel is created as a plain UIComponent and the controller is looked up below it, so
        // the panel has to contain an EquipInfoCtrl.
        var tip = UIComponent.Create<UIComponent>(GUI_PATH).Object.Below<EquipInfoCtrl>()!;
        tip.RefreshInfo(openType, equipId, piece);
        return tip;
    }

    private static IEnumerable<K_equipAttr.Line> LinesOf(GearAttributes attributes)
    {
        // Only attributes with a base above 0 get a line, so strengthening or mastery without a
        // base is not listed.
        foreach (var (attribute, value) in attributes.Base.Where(entry => entry.Value > 0).OrderBy(entry => entry.Key))
        {
            // Strengthening is folded into the number: base 100 with strengthening 20 is written
            // from 120. Mastery stays apart, in brackets.
            var total = GearTexts.Value(attribute, value + attributes.Strengthening.GetValueOrDefault(attribute), 0);
            var mastery = GameUtil.GetMasterAttrDesc(attribute, attributes.Mastery.GetValueOrDefault(attribute), 0);
            yield return new(GameUtil.GetAttributeText(attribute), mastery == "" ? total : $"{total} [{Palette.Good.Hex}]{mastery}[-]");
        }
        // Index comes after the filter and the sort, so place 0 is the first line really written,
        // and without star attributes there is no heading either.
        foreach (var (place, extra) in attributes.Stars.Where(entry => entry.Value > 0).OrderBy(entry => entry.Key).Index())
        {
            if (place == 0)
                yield return new(LanguageTool.GetText("extral_property"), IsHeading: true);
            yield return K_equipAttr.Attribute(extra.Key, extra.Value, 0);
        }
    }

    private void RefreshInfo(OpenType openType, int equipId, EquipInfo? piece)
    {
        var gear = EquipManager.Instance;
        // An unknown id logs a warning and continues with an empty row instead of stopping the
        // refresh.
        var row = gear.GetEquipConfigOfId(equipId) ?? new();
        ShowHeading(row, piece);
        (heroBtnPart.Active, knapsackBtnPart.Active) = (openType == OpenType.HeroOpen, openType == OpenType.KnapsackOpen);
        (hForgeBtn.Red, hChangeBtn.Red) = (piece?.isEquipForging == true, piece?.isEquipBetter == true);

        // The shorter list is used when a button group is on show, the tall one otherwise.
        var list = heroBtnPart.Active || knapsackBtnPart.Active ? lines : tallLines;
        (lines.Object.Active, tallLines.Object.Active) = (list == lines, list == tallLines);
        // The list goes back to its start only for a different id or piece, so refreshing the same
        // piece keeps the reader's place. The test must run before shown is overwritten.
        if (shown != (equipId, piece))
            list.ToStart();
        shown = (equipId, piece);
        var attributes = piece?.Attributes ?? gear.Growth.OfPiece(new(equipId, 1, 0, 0));
        // An unowned piece counts 0 worn, and GetSuitCounts also gives 0 for an owned one that
        // nobody wears, so no bonus appears as reached.
        var suit = SuitItemCtrl.LinesOf(row.SuitId, piece == null ? 0 : gear.GetSuitCounts(piece.userId, piece.uuid));
        // Filled before the window is sized, because the masked height reads list.Count: 10 lines
        // in cells 30 high give 10 * 30 + 8 = 308.
        list.Show([.. LinesOf(attributes), .. suit], (K_equipAttr widget, K_equipAttr.Line line) => widget.Show(line));
        // Beside a hero it is as high as its neighbours.
        window.EndAt(tallLines, Object.Above<UIComponent>() is { isWithMask: true }
            ? (int)(list.Count * list.Cell.Y) + 8
            : tallLines.Height);
    }

    private void ShowHeading(EquipEntity row, EquipInfo? piece)
    {
        rewardItem.SetEquip(row.Id, 0, piece?.intensifyLv ?? 1);
        stars.Level = piece?.starLv ?? 0;
        GameUtil.SetItemNameById(equipName, row.Id);
        quality.Value = GameUtil.GetEquipQualityName(row.Quality);
        // Gear with a material is named by it, other gear by its type. The recommendation below
        // repeats this text, so it has to be set first.
        type.Value = row.Material > 0 ? GameUtil.GetEquipMaterName(row.Material) : GameUtil.GetEquipTypeName(row.Type);
        weight.Value = $"{EquipManager.Instance.Growth.WeightOf(row.Quality)}";
        // The arm for red quality stands first so that it wins over weapon and clothes, leaving
        // red gear without a recommendation.
        recommendDesc.Text = (EquipPartType)row.Type switch
        {
            _ when row.Quality == EquipManager.RedEquipQuality => "",
            EquipPartType.Weapon => LanguageTool.GetText("weapon_recommend_desc", type.Value, type.Value),
            EquipPartType.Clothes => LanguageTool.GetText("equip_recommend_desc", type.Value, type.Value),
            _ => "",
        };
    }

    private void OnDress() => GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero);

    private void OnForge() => SmithyPanelController.Visit(shown.Piece!);

    private void OnChange() => Change.Call();

    private void OnGetOff()
    {
        // A userId of 0 means that nobody wears the piece, so no command is sent.
        if (shown.Piece is { userId: > 0 } piece)
            hGetoffBtn.SendOnce(() => EquipManager.Instance.TakeOff(piece));
    }
}
