/*
 * Copies an already sorted WorldBossHurtRank into the list, and fills the player's own line even
 * when no row is theirs.
 */
namespace Sixways.Game.Bosses;

/// <summary>The ranking by damage, with the player's own line below it.</summary>
public sealed class WorldBossHurtRankCtr : Component
{
    private UIEndlessList list = null!;
    private RankRow myRow = null!;

    public void Draw(WorldBossHurtRank ranking)
    {
        // Index() counts from 0, so the first row gets rank 1.
        list.Show([.. ranking.Rows.Index()], (RankRow row, (int Index, WorldBossHurtInfo Item) entry) =>
        {
            (row.Rank, row.Text, row.Value) = (entry.Index + 1, Label.Plain(entry.Item.name), $"{entry.Item.injury:N0}");
            row.Own = entry.Item.IsMine;
        });
        (myRow.Rank, myRow.Text) = (ranking.MyRank, PlayerInfo.Instance.ShownName);
        // At rank 0 a text takes the place of the damage.
        myRow.Value = ranking.MyRank > 0 ? $"{ranking.MyDamage:N0}" : LanguageTool.GetText("world_boss_un_rank");
    }
}
