/*
 * Opens a story battle with a signed-in player's own data and compares the hero and the lord on
 * the field with what the managers hold for them: attack, skill levels and tower health.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Battle.Fight;

public sealed class OwnTeamTests
{
    [Fact]
    public void ThePlayersOwnHeroAndLordComeAsTheServerKnowsThem()
    {
        using var game = new TestGame().Enter(advanced: true);
        var own = HeroManager.Instance.GetOneHeroInfo()!;
        var stranger = HeroManager.Instance.GetNotOwnHero()[0].Id;
        var battle = BattleManager.Instance;

        // The hero whom the player does not own is dropped, and the own hero keeps the second
        // place, base 1.
        battle.Open(TestBattle.Story(110101) with { Team = [stranger, own.heroId] });
        game.App.Until(() => battle.canDragHero);

        var hero = (AgentHero)Assert.Single(battle.agentManager.agentHeroList);
        var lord = battle.agentManager.mainHeroAgent!;
        Assert.Equal((own.GetAttrValue(AttributeType.Attack), 1), (hero.GetAttack(), hero.towerBottomId));
        Assert.All(hero.skills, skill => Assert.Equal(own.GetSkillLevel(skill.SkillId, true), skill.Level));
        Assert.Equal(PlayerManager.Instance.GetPlayerMainHeroInfo().GetValueByType(AttributeType.TowerHp), lord.curHp);
    }
}
