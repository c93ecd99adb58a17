/*
 * Shows one blow as a number that rises, shrinks and fades on three tweens of equal length. When
 * the fade ends the object is switched off, which marks the item as idle, so WorldBossHurtFeed can
 * reuse it.
 */
namespace Sixways.Game.Bosses;

/// <summary>A number that flies up and fades, with the name of whoever has dealt it.</summary>
public sealed class WorldBossHurtItem : Component
{
    public int top_x = -200, down_x = 200, top_y = 150, down_y = -180, moveDic = 50;

    private const float Seconds = 1.8f, Large = 1.2f, OfOthers = .9f;

    private Label mName = null!, hurt = null!;

    public bool isUse => Object.Active;

    public void SetInfo(WorldBossHurtInfo info) => SetInfo(info, new(Random.Shared.NextSingle(), Random.Shared.NextSingle()));

    /// <param name="spot">From 0 to 1, across and up the room that the numbers have.</param>
    public void SetInfo(WorldBossHurtInfo info, Vector2 spot)
    {
        (mName.Text, hurt.Text) = (Label.Plain(info.name), LanguageTool.GetText("world_boss_hurt_info", $"{info.injury:N0}"));
        mName.Colour = hurt.Colour = info.IsMine ? Palette.Honey : Palette.Ivory;
        Object.Active = true;
        // Y runs from down_y up to top_y, so with the default fields spot (0.5, 1) starts at (0,
        // 150) and rises by moveDic to 200.
        var from = new Vector3(float.Lerp(top_x, down_x, spot.X), float.Lerp(down_y, top_y, spot.Y), 0);
        var scale = info.IsMine || info.name == "" ? Large : OfOthers;
        Play<MoveTween>(tween => (tween.From, tween.To) = (from, from + new Vector3(0, moveDic, 0)));
        Play<ScaleTween>(tween => (tween.From, tween.To) = (new(scale), new(scale / 2)));
        Play<FadeTween>(tween => (tween.From, tween.To) = (1, 0)).Finished += Over;
    }

    private void Over() => Object.Active = false;

    private T Play<T>(Action<T> aim) where T : Tween, new()
    {
        var tween = Tween.Of<T>(Object);
        // The ends are set before ToStart, so that a reused item begins at this blow's place and
        // not at the last one's.
        aim(tween);
        tween.Seconds = Seconds;
        tween.ToStart();
        tween.Play();
        return tween;
    }
}
