/*
 * Plays one skill of a replay in step with its clock. The constructor announces every hit to the
 * units struck and starts the caster's clip and sounds; Advance, called each frame until it
 * returns true, then releases the skill once. From there a volley lands each hit as its own shot
 * arrives, a single shot starts the impact clock on arrival, and other kinds start that clock at
 * release. All routes end in Land, and the landed count decides when the cast is over.
 */
namespace Sixways.Game.Battle;

/// <summary>
/// One cast of a replay, from the first move of its clip to its last hit. When hits land depends on the kind: after the release, after the
/// arrival of the shot, or each with a shot of its own. Every hit lands once, whatever befalls caster, target or effect meanwhile.
/// </summary>
internal sealed class PvpCast
{
    /// <summary>
    /// Arc is the height of the throw as a share of its length: over 10 units a shot rises 2.2 at
    /// halfway. ShotSpeed serves effects that name no speed.
    /// </summary>
    private const float ShotSpeed = 15, Arc = 0.22f;

    /// <summary>Whatever does not have the field to itself is smaller, rage skills most of all, or all would be covered.</summary>
    private const float SizeAmongOthers = 0.8f, SizeOfRageAmongOthers = 0.55f;

    private readonly PvpActionPlayer caster;
    private readonly PvpActionPlayer? target;
    private readonly PvpSkillFrame cast;
    private readonly SkillLevelEntity row;
    private readonly (PvpActionPlayer Unit, PvpDamagePlayerInfo Result)[] struck;
    private readonly List<PvpBulletController> shots = [];
    private readonly float share;
    private float age, sinceImpact;
    /// <summary>
    /// Each is the index of the next entry to handle, except that landed is a mere count in a
    /// volley, whose shots may arrive out of order.
    /// </summary>
    private int launched, landed, shaken;
    private bool isReleased, isImpact;

    /// <param name="isLit">The field belongs to it for a moment.</param>
    public PvpCast(PvpViewBattleManager view, PvpActionPlayer caster, PvpSkillFrame cast, bool isLit)
    {
        share = isLit ? 1 : cast.IsStrokesSkill() ? SizeOfRageAmongOthers : SizeAmongOthers;
        (this.caster, this.cast, row) = (caster, cast, cast.Entity);
        target = view.GetPlayer(cast.DefendPlayer);
        // Units that the view doesn't know are left out here, so later steps need only check for a
        // missing model.
        struck =
        [
            .. cast.DamagePlayerInfoList.Where(result => view.GetPlayer(result.Player) is not null)
                .Select(result => (view.GetPlayer(result.Player)!, result)),
        ];
        foreach (var (unit, result) in struck)
        {
            // One Expect for each damage value, answered by one unit.Land in Land. DamageValues
            // and SkillActionTypes are read by hit number, so they need an entry for every one of
            // DamageCount.
            for (var hit = 0; hit < result.DamageValues.Length; hit++)
                unit.Expect();
        }
        caster.Ctrl?.Cast(cast, target?.Ctrl);
        if (caster.Ctrl is { } ctrl)
            BattleAudioManager.Instance.PlaySound(ctrl.Object, BattleSoundType.AttackSound, row);
        foreach (var id in row.PrepareEffect)
            ShowOn(caster.Ctrl, id);
    }

    /// <summary>
    /// For effects that stand free in the scene; ShowOn hangs its effects on a unit and uses the
    /// share alone.
    /// </summary>
    private float Size => PvpActionController.Stature * share;

    private int Hits => row.DamageCount.Count;

    /// <summary>A shot for every hit, each sent at its own time.</summary>
    private bool IsVolley => row.Kind == SkillDamageType.ALONE_MULTI_BULLET;

    private bool IsShot => row.Kind is SkillDamageType.ALONE or SkillDamageType.PARABOLA_ROUNDNESS;

    /// <summary>True once nothing of it is left to happen.</summary>
    public bool Advance(float step)
    {
        age += step;
        Shake();
        if (!isReleased)
        {
            // In the frame of release sinceImpact stays 0. With a release at 0.5 and DamageCount 0
            // and 0.2, the first hit lands in that frame and the second 0.2 later.
            if (age < row.SkillReleaseTime)
                return false;
            isReleased = true;
            Release();
        }
        else if (isImpact)
        {
            sinceImpact += step;
        }
        if (IsVolley)
            SendVolley();
        // Backwards, because arrived shots are removed on the way.
        for (var i = shots.Count - 1; i >= 0; i--)
        {
            if (!shots[i].Fly(step))
                continue;
            var arrived = shots[i];
            shots.RemoveAt(i);
            Arrive(arrived);
        }
        // Never runs for a volley, which leaves isImpact false. Hits land in list order, several
        // in one long frame if they are due.
        while (isImpact && landed < Hits && sinceImpact >= row.DamageCount[landed])
            Land(landed++);
        // Shots that are only for show also keep the cast going until they arrive.
        return landed >= Hits && shots.Count == 0;
    }

    /// <summary>
    /// Takes away the flying effects without landing the hits they carry.
    /// </summary>
    public void Clear()
    {
        shots.ForEach(shot => shot.End());
        shots.Clear();
    }

    private void Release()
    {
        caster.Ctrl?.Release();
        foreach (var id in row.AttackPrepareEffect)
            ShowOn(caster.Ctrl, id);
        if (IsVolley)
            return;
        // One shot carries all hits. If it can't be sent, for want of an effect or a model, the
        // impact starts at once, so that the hits still land.
        if (IsShot && Send(EffectAt(0), target, hit: -1))
            return;
        isImpact = true;
        if (!IsShot)
            ShowEffect();
    }

    /// <summary>The effect of a cast without a shot of consequence: at its caster, at its target, or over the field.</summary>
    private void ShowEffect()
    {
        if (EffectAt(0) is not { } effect || caster.Ctrl is not { } from)
            return;
        // These shots carry nothing: the impact clock already runs, and Arrive only ends them.
        if (row.Kind == SkillDamageType.RANGE_TARGET)
        {
            foreach (var (unit, _) in struck)
                Send(effect, unit, hit: -1);
            return;
        }
        var isFar = row.Kind is SkillDamageType.TARGET_POINT_ROUNDNESS or SkillDamageType.FULLSCREEN;
        var place = isFar ? MiddleOfStruck() : from.Transform.Position;
        if (CalculateManager.LoadEntity(effect.Path, place.OnGround()) is not { } shown)
            return;
        shown.Lasts(effect.LifeTime);
        shown.Transform.LocalScale = new(Size);
        if (isFar || target?.Ctrl is not { } to || to == from)
            return;
        shown.Transform.LookAt(to.Transform.Position.OnGround());
        foreach (var line in shown.All<LineRenderer>())
            line.Points = [from.Middle, to.Middle];
    }

    private void SendVolley()
    {
        // A shot that can't be sent lands its hit immediately, or landed would never reach Hits
        // and the cast would not end.
        for (; launched < Hits && age >= row.SkillReleaseTime + row.DamageCount[launched]; launched++)
        {
            if (!Send(EffectAt(launched), target, launched))
                Arrive(launched);
        }
    }

    /// <summary>False when there is nothing to send, or nobody to send it to.</summary>
    private bool Send(EffectEntity? effect, PvpActionPlayer? to, int hit)
    {
        if (effect is null || caster.Ctrl is not { } from || to?.Ctrl is not { } aim)
            return false;
        var muzzle = from.HangPoint(effect.HangPoint == "" ? "weapon" : effect.HangPoint).Transform.Position;
        if (CalculateManager.LoadEntity(effect.Path, muzzle, from.Transform) is not { } shown)
            return false;
        shown.Transform.LocalScale = new(Size);
        var speed = effect.MoveSpeed.Count > 0 ? effect.MoveSpeed[0] : ShotSpeed;
        shots.Add(new(shown, aim, speed, row.Kind == SkillDamageType.PARABOLA_ROUNDNESS ? Arc : 0, hit));
        return true;
    }

    private void Arrive(PvpBulletController shot)
    {
        shot.End();
        if (shot.Hit >= 0)
        {
            Arrive(shot.Hit);
            return;
        }
        if (!IsShot)
            return;
        isImpact = true;
        // This frame's first Shake ran before the impact; asking again lets a shake at time 0
        // coincide with it.
        Shake();
        if (EffectAt(1) is { } burst)
            CalculateManager.PlayEffect(burst, burst.Path.EndsWith("_burst") ? shot.Place.OnGround() : shot.Place)
                ?.Transform.LocalScale = new(Size);
    }

    private void Arrive(int hit)
    {
        landed++;
        Land(hit);
    }

    private void Land(int hit)
    {
        foreach (var (unit, result) in struck)
        {
            var damage = result.DamageValues[hit];
            // Called even for no damage or a missing model, so that each announced hit is
            // answered. Negative damage takes no health but is passed on unchanged to the number.
            unit.Land(-Math.Max(0, damage));
            if (unit.Ctrl is not { } ctrl)
                continue;
            PvpHurtManager.ShowNumber(ctrl, damage, result.SkillActionTypes[hit]);
            if (damage <= 0)
                continue;
            BattleAudioManager.Instance.PlaySound(ctrl.Object, BattleSoundType.BeAttackSound, row);
            // Asked after the damage has landed, so a unit that this hit kills doesn't flinch.
            if (!unit.IsDead)
                ctrl.Flinch();
            if (ViewManager.Instance.GetEffectEntityById(row.BeAttackerEffect) is not { } effect)
                continue;
            var place = ctrl.PointAt((EffectOffsetType)effect.EffectOffset);
            if (CalculateManager.LoadEntity(effect.Path, place, caster.Ctrl?.Transform) is not { } shown)
                continue;
            shown.Lasts(effect.LifeTime);
            shown.Transform.LocalScale = new(Size);
        }
    }

    /// <summary>A shot shakes the camera when it has arrived.</summary>
    private void Shake()
    {
        // Other kinds count from the start of the cast, not from release as their hits do. The -1
        // holds back a shot's shakes until it arrives.
        var time = !IsShot ? age : isImpact ? sinceImpact : -1;
        while (row.ShakeCoefCount.At(shaken) is { } shake && time >= shake.Time)
        {
            shaken++;
            CameraShake.Main?.Execute(shake.Decay, shake.Intensity, isRotate: true, hpShake: false);
        }
    }

    private EffectEntity? EffectAt(int index) =>
        index < row.SkillEffect.Count ? ViewManager.Instance.GetEffectEntityById(row.SkillEffect[index]) : null;

    /// <summary>
    /// Models at X 0 and 4 give 2. Without any, the position recorded in the replay serves, which
    /// also avoids dividing by zero.
    /// </summary>
    private Vector3 MiddleOfStruck()
    {
        if (row.Kind == SkillDamageType.TARGET_POINT_ROUNDNESS)
            return target?.Ctrl?.Transform.Position ?? cast.DefendPlayerCurPos;
        var (sum, count) = (Vector3.Zero, 0);
        foreach (var (unit, _) in struck)
        {
            if (unit.Ctrl is { } ctrl)
                (sum, count) = (sum + ctrl.Transform.Position, count + 1);
        }
        return count == 0 ? cast.DefendPlayerCurPos : sum / count;
    }

    private void ShowOn(PvpActionController? unit, int effectId)
    {
        if (unit is null || ViewManager.Instance.GetEffectEntityById(effectId) is not { } effect)
            return;
        var holder = unit.HangPoint(effect.HangPoint);
        if (CalculateManager.LoadEntity(effect.Path, holder.Transform.Position, unit.Transform, holder) is not { } shown)
            return;
        shown.Lasts(effect.LifeTime);
        // It has its bearer's size already.
        shown.Transform.LocalScale = new(share);
    }
}
