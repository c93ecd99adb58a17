/*
 * Shows one code, with its rules in a filtered and sorted list, its summed bonuses and its skills,
 * and lets the player reset it. DrawState fills it all from DaduruCodeMgr, which owns the stars
 * and the value; the only state of the screen's own is the code and the chosen option. Rule items
 * get Stale as their callback, because a learned star or a changed wish can alter the order and
 * content of the whole list.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Hero;

/// <summary>One code: its rules at the left, and at the right what they are worth together, and the skills that this opens.</summary>
public sealed class DaduruCodeInfoCtrl : UIRootComponent, IShowsGrowth
{
    private const string PATH = "DaduruCodeInfoPanel";

    /// <summary>Options of the filter. Any other is an attribute that a rule raises.</summary>
    private const int All = 0, Wishes = -1;

    private static readonly AttributeType[] Chief =
        [AttributeType.MaxHp, AttributeType.MaxHpPer, AttributeType.Attack, AttributeType.AttackPer];

    private UIEndlessList options = null!, codeGrid = null!;
    private Progress codeValSlider = null!;
    private AttributeRows attrList = null!;
    private DaduruCodeSkillItem[] skillGrid = [];
    private Button resetBtn = null!;
    private DaduruCodeEntity mEntity = null!;
    private int option;

    /// <summary>Where the list fades out, so that no button is covered.</summary>
    public Vector2 GrowthPlace => new(-197, -308);

    private static DaduruCodeMgr Codes => DaduruCodeMgr.Instance;

    private DaduruCodeInfo? Info => Codes.GetDaduruCodeInfo(mEntity.Id);

    public static DaduruCodeInfoCtrl Create(DaduruCodeEntity code)
    {
        var screen = Create<DaduruCodeInfoCtrl>(PATH);
        screen.mEntity = code;
        screen.SetTitle(LanguageTool.GetText(code.Name));
        return screen;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // The wait for a reset ends by the clock and not by a change of the record, so the button
        // has to be looked at again while the screen is open.
        Repeat(1, 1, DrawReset);
    }

    protected override void DrawState()
    {
        options.Show(GlobalConfig.Instance.daduruCodeOption,
            (DaduruCodeSelectItem item, int each) => item.Init(each, each == option, OnOption));
        codeGrid.Show(Listed(), (DaduruCodeInfoItem item, int rule) => item.Init(mEntity.Id, rule, Stale));
        codeValSlider.Show(Info?.codePoint ?? 0, Codes.Growth.GetTotalCodeVal(mEntity.Id));
        var total = Codes.GetTotalProp(mEntity.Id);
        // The indexer throws for a missing key. It holds here because GetTotalProp puts in its
        // promised attributes at 0, and these four are among them; a type added to Chief must be
        // added there too.
        attrList.Show(Chief.Select(type => KeyValuePair.Create(type, total[type])), 1);
        var skills = Codes.SkillsOf(mEntity);
        // Places without a skill are hidden, and they must not be initialised, as the index would
        // be out of range.
        foreach (var (place, item) in skillGrid.Index())
        {
            item.Object.Active = place < skills.Count;
            if (place < skills.Count)
                item.Init(mEntity.Id, skills[place]);
        }
        DrawReset();
    }

    /// <summary>
    /// Grey without a record, without an activated rule, or while the wait lasts. With resetCdTime
    /// 1000 it is grey at 999 and free at 1000.
    /// </summary>
    private void DrawReset() => resetBtn.Grey = Info is not { avtivatedDic.Count: > 0 } record || record.resetCdTime > ServerClock.Now;

    /// <summary>What can rise now comes first, and what is complete comes last.</summary>
    private List<int> Listed()
    {
        // True sorts before false in a descending order: first rules with a next star that can be
        // paid, then those that cannot, then complete ones. If 5 can be paid, 2 cannot and 3 is
        // complete, the list is 5, 2, 3. Equal ones go by id.
        return
        [
            .. mEntity.Attrs.Where(IsWanted).OrderByDescending(rule => (Next(rule) != null, Codes.IsAttrRed(mEntity.Id, rule)))
                .ThenBy(rule => rule),
        ];

        DaduruCodeAttrEntity? Next(int rule) => Codes.Growth.Rules.GetValueOrDefault((rule, Codes.StarOfRule(mEntity.Id, rule) + 1));

        // The attribute of a rule is read from its row at the star Unknown, so a rule without that
        // row appears under no attribute.
        bool IsWanted(int rule) => option switch
        {
            All => true,
            Wishes => Codes.GetLike(mEntity.Id, rule),
            _ => Codes.Growth.Rules.GetValueOrDefault((rule, CodeGrowth.Unknown))?.Attr == option,
        };
    }

    private void OnOption(int wanted)
    {
        option = wanted;
        codeGrid.ToStart();
        Stale();
    }

    private void OnBag() => KnapsackController.Create(BagType.LifeSoul);

    private void OnDetails() => AttributeCtrl.Create(LanguageTool.GetText("code_total_prop"), Codes.GetTotalProp(mEntity.Id), point: 1);

    private void OnReset()
    {
        if (Info is not { avtivatedDic.Count: > 0 } record)
            WeakTipCtrl.CreateTip("not_active_skill_can_not_reset");
        else if (record.resetCdTime > ServerClock.Now)
            WeakTipCtrl.CreateTip("not_reset_for_reset_in_cooling");
        else
            ConfirmDlg.CreateTwo(
                OnResetAgreed, null, LanguageTool.GetText("notice"),
                LanguageTool.GetText("reset_code_content_format", TimeUtility.GetTimeText(GlobalConfig.Instance.resetDaduruCodeCdTime)));
    }

    private void OnResetAgreed() => resetBtn.SendOnce(() => Codes.ResetCode(mEntity.Id, OnResetSuccess));

    private void OnResetSuccess() => OnOption(All);
}
