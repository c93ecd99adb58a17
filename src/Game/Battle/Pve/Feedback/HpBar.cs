namespace Sixways.Game.Battle;

/// <summary>
/// The small bar over an agent's head. It shows from the first lost hit point on, and always for a stray that has nearly reached the lord,
/// and for a lord to whom such strays would do grave harm.
/// </summary>
public sealed class HpBar : HpBarBase
{
    public const string Path = "GUI/Fight/HpBar";

    private const float FlashSeconds = 0.35f, BesideBar = 6, FadeSeconds = 0.15f, SecondsBetweenLooks = 0.1f;

    /// <summary>In a crowd at the door the first wears the sign for all who are so near him on the picture.</summary>
    private static readonly Vector2 RoomForSign = new(76, 42);

    /// <summary>Bars of strays that would be nearer to each other read as one.</summary>
    private static readonly Vector2 Gap = new(3, 2);

    /// <summary>Half of a hero's face and hair, at the size that he has alone, and how quickly a bar rises above them.</summary>
    private static readonly Vector2 HalfHead = new(30, 30);

    private const float RisesASecond = 240;

    private static readonly Vector2 RoomForLord = new(0, 10);
    private static readonly Vector3 BelowFeet = new(0, -52, 0);

    private static readonly Vector2 StraySize = new(40, 8), SizeInCrowd = new(30, 8);
    private static readonly Vector2 AlarmSize = new(60, 13), HeroSize = new(72, 12), LordSize = new(104, 20);

    private Agents? agent;
    private float shownHp, untilLook, rise, fullRise;
    private bool isAlarmed, hasRoom, isBelow;

    /// <summary>All of it.</summary>
    public Widget whole { get; set; } = null!;

    public Progress hpBar { get; set; } = null!;

    /// <summary>Flashes over the bar at a hit.</summary>
    public Sprite bjLight { get; set; } = null!;

    /// <summary>Beside the bar of such a stray, and of such a lord.</summary>
    public SceneObject alarm { get; set; } = null!;

    /// <summary>On its other side, while no blow takes any health.</summary>
    public SceneObject shield { get; set; } = null!;

    /// <summary>Of a crowd at the door, only the first does.</summary>
    public bool WearsSign => alarm.Active;

    /// <summary>On the screen, from its middle.</summary>
    public Box Place => Box.Around(Transform.LocalPosition.AsVector2(), hpBar.Size);

    public static HpBar Create() => Overlay.Take<HpBar>(Path);

    public override void Init(Agents owner)
    {
        (agent, shownHp) = (owner, owner.GetMaxHp());
        (hpBar.Hue, hpBar.Size) = owner.agentType switch
        {
            AgentType.MONSTER => (Hue.Ruby, SizeOf(owner)),
            AgentType.HERO => (Hue.Jade, HeroSize),
            _ => (Hue.Jade, LordSize),
        };
        isBelow = owner.agentType == AgentType.MIAN_HERO && GameMgr.Instance!.Field.Paths.Any(ComesFromBehind) && !HidesHeroBelow(owner);
        (hpBar.Text, bjLight.Alpha) = ("", 0);
        Object.Active = alarm.Active = isAlarmed = false;
        (whole.Alpha, untilLook, rise, fullRise) = (0, 0, 0, 0);
    }

    public override void Alarm(bool isOn)
    {
        if (isOn == isAlarmed || agent is null)
            return;
        isAlarmed = isOn;
        Object.Active |= isOn;
        ShowSign();
        UpdateHpBar();
    }

    public override void UpdateHpBar()
    {
        if (agent is null || (!Object.Active && agent.curHp >= agent.GetMaxHp()))
            return;
        Object.Active = true;
        hpBar.Value = agent.curHp / agent.GetMaxHp();
        if (agent.agentType == AgentType.MIAN_HERO)
        {
            hpBar.Text = $"{MathF.Ceiling(agent.curHp):N0}/{MathF.Ceiling(agent.GetMaxHp()):N0}";
            hpBar.Hue = LordPlate.HueOf(hpBar.Value);
        }
        if (agent.curHp < shownHp)
            bjLight.Alpha = 0.8f;
        shownHp = agent.curHp;
        bjLight.Size = new(MathF.Max(1, (hpBar.Width - 4) * hpBar.Value), hpBar.Height - 4);
        bjLight.Transform.LocalPosition = new(2 - (hpBar.Width - bjLight.Width) / 2f, 0, 0);
        OnLateFrame();
    }

    public override void Release()
    {
        agent = null;
        Overlay.Return(Path, Object);
    }

    protected override void OnLateFrame()
    {
        if (agent is null)
            return;
        var place = isBelow
            ? MapManger.RefreshHpPos(agent.Position) + BelowFeet
            : MapManger.PlaceAbove(agent.Position, agent.offset);
        var looks = (untilLook -= Clock.RealStep) <= 0;
        if (looks)
            fullRise = agent.agentType == AgentType.MONSTER ? WayOverHeads(place) : 0;
        var step = RisesASecond * Clock.RealStep;
        rise += Math.Clamp(fullRise - rise, -step, step);
        Transform.LocalPosition = place + new Vector3(0, rise, 0);
        if (looks)
        {
            ShowSign();
            (untilLook, hasRoom) = (SecondsBetweenLooks, HasRoom());
        }
        whole.Alpha = Math.Clamp(whole.Alpha + (hasRoom ? 1 : -1) * Clock.RealStep / FadeSeconds, 0, 1);
        shield.Active = agent.isOpenShield;
        shield.Transform.LocalPosition = new(hpBar.Width / 2f + BesideBar, 0, 0);
        if (bjLight.Alpha > 0)
            bjLight.Alpha = MathF.Max(0, bjLight.Alpha - Clock.Step / FlashSeconds);
    }

    /// <summary>Whoever wears the sign has a larger bar, too.</summary>
    private void ShowSign()
    {
        var isShown = isAlarmed && !IsSignNear();
        if (isShown == alarm.Active)
            return;
        alarm.Active = isShown;
        if (agent!.agentType == AgentType.MONSTER)
            hpBar.Size = isShown ? AlarmSize : SizeOf(agent);
        alarm.Transform.LocalPosition = new(-hpBar.Width / 2f - BesideBar, 0, 0);
    }

    private bool IsSignNear()
    {
        if (agent!.agentType != AgentType.MONSTER)
            return false;
        var strays = BattleManager.Instance.agentManager.agentMonsterList;
        for (var i = 0; i < strays.Count && strays[i] != agent; i++)
        {
            if (strays[i].agentController?.hpBar is HpBar { alarm.Active: true } other && IsNear(other, RoomForSign))
                return true;
        }
        return false;
    }

    private static Vector2 SizeOf(Agents stray) => stray is AgentMonster { IsInCrowd: true } ? SizeInCrowd : StraySize;

    /// <summary>How much higher the bar of a stray is that passes behind somebody, whose face it would lie on.</summary>
    private float WayOverHeads(Vector3 place)
    {
        var (way, agents) = (0f, BattleManager.Instance.agentManager);
        foreach (var hero in agents.agentHeroList)
        {
            if (hero.Position.Z >= agent!.Position.Z)
                continue;
            var face = MapManger.FaceOf(hero);
            var room = HalfHead * hero.Stature + hpBar.Size / 2;
            if (MathF.Abs(face.X - place.X) < room.X && MathF.Abs(face.Y - place.Y) < room.Y)
                way = MathF.Max(way, MapManger.PlaceAbove(hero.Position, hero.offset).Y - place.Y);
        }
        return way;
    }

    /// <summary>At the lord's feet his bar would hide whoever stands on a milestone there.</summary>
    private static bool HidesHeroBelow(Agents lord)
    {
        var place = Box.Around((MapManger.RefreshHpPos(lord.Position) + BelowFeet).AsVector2(), LordSize);
        return GameMgr.Instance!.towerBottomDic.Values.Any(stone => MapManger.FigureOf(stone.Transform.Position).Overlaps(place));
    }

    /// <summary>Over the lord's head his bar would hide who is at the door.</summary>
    private static bool ComesFromBehind(Vector3[] road) =>
        road is [.., var before, var end] && before.Z - end.Z > MathF.Abs(before.X - end.X);

    /// <summary>Where bars would lie on each other, only some show: those at the door come first, then who came first.</summary>
    private bool HasRoom()
    {
        if (agent!.agentType != AgentType.MONSTER)
            return true;
        var (strays, isBefore) = (BattleManager.Instance.agentManager.agentMonsterList, true);
        for (var i = 0; i < strays.Count; i++)
        {
            if (strays[i] == agent)
                isBefore = false;
            else if (strays[i].agentController?.hpBar is HpBar { Object.Active: true, hasRoom: true } other
                && (other.alarm.Active == alarm.Active ? isBefore : other.alarm.Active)
                && IsNear(other, (hpBar.Size + other.hpBar.Size) / 2 + Gap))
                return false;
        }
        return BattleManager.Instance.agentManager.mainHeroAgent?.agentController?.hpBar is not HpBar { Object.Active: true } lords
            || !IsNear(lords, (hpBar.Size + lords.hpBar.Size) / 2 + RoomForLord);
    }

    private bool IsNear(HpBar other, Vector2 room)
    {
        var way = Vector3.Abs(other.Transform.LocalPosition - Transform.LocalPosition);
        return way.X < room.X && way.Y < room.Y;
    }
}
