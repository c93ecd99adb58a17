namespace Sixways.Game.Guild;

/// <summary>The hall's list of members: who is here first, then by duty, level and power.</summary>
public sealed class SocietyMemberController : Component
{
    private UIEndlessList list = null!;

    public void Draw(SocietyInfo info)
    {
        var members = info.Members.Values.OrderByDescending(member => (member.IsOnline, member.Duty, member.Level, member.BattleSword))
            .ThenBy(member => member.JoinTime).ThenBy(member => member.GpId, StringComparer.Ordinal);
        list.Show([.. members], (SocietyMemberInfoItem row, SocietyMemberInfo member) => row.SetInfo(member));
    }
}
