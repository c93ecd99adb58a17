/*
 * Shows one damage number by running a move, a scale and a fade together on the same object.
 * SetInfo starts it and Over switches the object off, which makes isUse false and lets
 * WorldBossHurtFeed take the item again.
 */
namespace Sixways.Game.Modes;

/// <summary>A number that flies up and fades, with the name of whoever has dealt it.</summary>
public sealed class WorldBossHurtItem : Component
{
    public int top_x = -200, down_x = 200, top_y = 150, down_y = -180, moveDic = 50;

    private const float Seconds = 1.8f, Large = 1.2f;

    private Label mName = null!, hurt = null!;

    public bool isUse => Object.Active;

    public void SetInfo(WorldBossHurtInfo info)
    {
        (mName.Text, hurt.Text) = (Label.Plain(info.name), LanguageTool.GetText("world_boss_hurt_info", $"{info.injury:N0}"));
        mName.Colour = hurt.Colour = info.IsMine ? Palette.Honey : Palette.Ivory;
        Object.Active = true;
        // Next leaves out its upper bound: with the values above, x runs from -200 to 199 and y
        // from -180 to 149.
        var from = new Vector3(Random.Shared.Next(top_x, down_x), Random.Shared.Next(down_y, top_y), 0);
        Play<MoveTween>(tween => (tween.From, tween.To) = (from, from + new Vector3(0, moveDic, 0)));
        Play<ScaleTween>(tween => (tween.From, tween.To) = (new(Large), Vector3.One * .6f));
        // All three tweens last equally long, so the end of the fade ends the whole.
        Play<FadeTween>(tween => (tween.From, tween.To) = (1, 0)).Finished += Over;
    }

    private void Over() => Object.Active = false;

    private T Play<T>(Action<T> aim) where T : Tween, new()
    {
        var tween = Tween.Of<T>(Object);
        aim(tween);
        tween.Seconds = Seconds;
        tween.ToStart();
        tween.Play();
        return tween;
    }
}
