/*
 * Shows one guild member in a war list: head, name, strength, line-up, attacks left and place.
 * Init fills everything from a SocietyWarMemberInfo and keeps it, so it must run before OnSend can
 * hand that member to the SocietyWarMemberCtrl above.
 */
namespace Sixways.Game.Guild;

/// <summary>A member with line-up, attacks left and present place; in a room's list, with the button that invites them.</summary>
public sealed class SocietyWarMemberItemCtr : Component
{
    private PlayerHeadCtrl headCtrl = null!;
    private Label playerName = null!, bcV = null!, menberLab = null!;
    private Fact leftCountLab = null!;
    private PlayerIconCtr[] grid = [];
    private Button btn = null!;
    private SocietyWarMemberInfo mInfo = null!;

    public void Init(SocietyWarMemberInfo info, bool isInRoom)
    {
        mInfo = info;
        headCtrl.Init(info.Head.Icon, info.Head.Frame, info.Level);
        (playerName.Text, bcV.Text, leftCountLab.Value) =
            (Label.Plain(info.PLayerName), $"{info.BattleSword:N0}", $"{info.AvailableCount}");
        foreach (var (place, hero) in grid.Index())
        {
            // Set both ways, so a second Init with a shorter team hides icons left from before:
            // with 3 heroes, places 0 to 2 show and the rest go dark.
            hero.Object.Active = place < info.team.Count;
            if (info.team.At(place) is { } data)
                hero.RefreshIconData(data);
        }
        (btn.Object.Active, menberLab.Object.Active) = (isInRoom, !isInRoom);
        // Two negative constants stand for members without a point; any other status is taken as a
        // point id and looked up by name.
        menberLab.Text = info.Status switch
        {
            SocietyWarMemberInfo.InNoTeam => LanguageTool.GetText("no_team"),
            SocietyWarMemberInfo.InATeam => LanguageTool.GetText("in_team"),
            var point => LanguageTool.GetText("garrison_point_format", GuildWarManager.Instance.GetWarPointName(point)),
        };
        menberLab.Colour = info.Status switch
        {
            SocietyWarMemberInfo.InNoTeam => Palette.Mist,
            SocietyWarMemberInfo.InATeam => Palette.Honey,
            _ => Palette.Good,
        };
    }

    private void OnSend() => Object.Above<SocietyWarMemberCtrl>()!.Invite(mInfo, btn);
}
