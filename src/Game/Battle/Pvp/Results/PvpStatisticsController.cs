/*
 * Sums up the logged battle once, when the panel starts, into a list of deeds for each camp,
 * strongest dealer first. The battle must be in PvpBattleLogManager by then. Both lists share one
 * maximum, so their bars can be compared across the camps.
 */
namespace Sixways.Game.Battle;

/// <summary>Both camps of a battle side by side, hero by hero.</summary>
public sealed class PvpStatisticsController : UIComponent
{
    private DialogFrame frame = null!;
    private Badge attackLab = null!, defendLab = null!;
    private UIEndlessList attackList = null!, defendList = null!;

    public static PvpStatisticsController Create() => Create<PvpStatisticsController>("PvpStatisticsPanel");

    protected override void OnStarted()
    {
        base.OnStarted();
        var battle = PvpBattleLogManager.Instance.Battle!;
        var (attack, defend) = (PvpDeeds.Of(battle, PvpCampType.Attack), PvpDeeds.Of(battle, PvpCampType.Defend));
        // The largest single figure of either camp: 900 dealt, 400 saved and 1,200 taken give
        // 1,200. DefaultIfEmpty makes it 0 without heroes, where Max would throw.
        var most = attack.Concat(defend).Select(deeds => Math.Max(deeds.Dealt, Math.Max(deeds.Saved, deeds.Taken))).DefaultIfEmpty().Max();
        attackList.Show(attack, (PvpStatisticsItem item, PvpDeeds deeds) => item.Init(deeds, most));
        defendList.Show(defend, (PvpStatisticsItem item, PvpDeeds deeds) => item.Init(deeds, most));
        frame.EndAt(attackList, Math.Max(attackList.UsedHeight, defendList.UsedHeight));
        (attackLab.Text, defendLab.Text) = (NameOf(PvpCampType.Attack), NameOf(PvpCampType.Defend));

        string NameOf(PvpCampType camp)
        {
            if (battle.Info.GetCamp(camp)?.SocietyInfo is { } guild)
                return Label.Plain(guild.Name);
            // Three teams of one player leave one distinct name, which is shown; two players'
            // teams leave two, so the camp is called by its side.
            var teams = battle.Info.GetCampInfoList(camp);
            // Guards of a place that nobody holds all have its name.
            return teams.Select(team => PvpTeamFace.Of(team).Name).Distinct().ToList() is [var name] && !teams.Any(team => team.IsShared)
                ? name
                : LanguageTool.GetText(camp == PvpBattleLogManager.Instance.OwnCamp ? "camp_own_team" : "camp_other_team");
        }
    }
}
