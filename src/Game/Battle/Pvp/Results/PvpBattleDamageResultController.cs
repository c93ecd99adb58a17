namespace Sixways.Game.Battle;

/// <summary>A ranking of the players by their damage, with what each of them has won.</summary>
public sealed class PvpBattleDamageResultController : Component
{
    private Sprite word = null!;
    private UIEndlessList grid = null!;

    public void Init(bool isWin, JsonValue players)
    {
        word.SpriteName = isWin ? "word_victory" : "word_defeat";
        var rows = players.Select(player => new PvpBattleResultPlayerInfo(player)).OrderByDescending(player => player.Damage).ToList();
        grid.Show(rows, (PvpBattleDamageResultItem item, PvpBattleResultPlayerInfo row) => item.Init(isWin, rows.IndexOf(row), row));
    }
}
