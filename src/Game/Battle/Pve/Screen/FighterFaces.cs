namespace Sixways.Game.Battle;

/// <summary>Faces of heroes in a battle, where some are lent.</summary>
internal static class FighterFaces
{
    /// <summary>The hero as the player owns it, or as its lender does. Both may stand in one battle.</summary>
    public static void ShowFighter(this HeroItemCtrl face, int heroId, bool isLent)
    {
        if (isLent && BattleManager.Instance is var battle)
            face.SetInfo(heroId, battle.assisHeroLv, battle.assistHeroGrade, battle.assistHeroStarLevel);
        else
            face.Init(heroId);
    }
}
