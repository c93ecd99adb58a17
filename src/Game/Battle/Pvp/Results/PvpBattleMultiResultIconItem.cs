namespace Sixways.Game.Battle;

/// <summary>A player of a camp, and what he has done.</summary>
public sealed class PvpBattleMultiResultIconItem : Component
{
    private PlayerHeadCtrl head = null!;
    private Label nameLab = null!, stateLab = null!;

    public void Init(PvpBattleCampPlayerInfo player, string state)
    {
        var face = PvpTeamFace.Of(player);
        face.Draw(head);
        (nameLab.Text, stateLab.Text) = (face.Name, state);
    }
}
