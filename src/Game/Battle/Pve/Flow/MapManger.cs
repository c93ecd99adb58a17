namespace Sixways.Game.Battle;

/// <summary>What concerns the battle's map as a whole: loading it, taps on it, and its points on the screen.</summary>
public static class MapManger
{
    private const float FieldReach = 15;

    private const float FewMilestones = 4, ManyMilestones = 8, SizeAmongMany = .84f;

    /// <summary>In units of the map. A hero faces the player, so no view from above makes him shorter.</summary>
    private static readonly Vector2 FigureSize = new(1.65f, 3.1f);

    /// <summary>How large heroes and lord are drawn: the more can stand beside a road, the more of it they would hide.</summary>
    public static float PeopleSize
    {
        get
        {
            var battle = BattleManager.Instance;
            var many = battle.Rules.HasStandingBoss ? 0 : (battle.plan.Towers.Count - FewMilestones) / (ManyMilestones - FewMilestones);
            return float.Lerp(1, SizeAmongMany, Math.Clamp(many, 0, 1));
        }
    }

    public static void OnLoadPveScene(string mapName)
    {
        var battle = BattleManager.Instance;
        if (!BattleRules.IsPve(battle.battleType))
        {
            WQDebug.Log($"No scene for a battle of type {battle.battleType}.");
            return;
        }
        var scene = new PveBattleScene();
        scene.Init(mapName);
        battle.IsPveSceneLoading = battle.IsOnBattle = true;
        SVSceneManager.GetInstance().LoadScene(scene);
    }

    /// <summary>A tap on a hero or the assist tower opens its aim, if its skill is ready.</summary>
    /// <param name="name">The name of the tapped object, which is the agent's gpid.</param>
    public static void OnMouseClick(string tag, string name)
    {
        if (tag is TagType.TAG_TYPE_HERO or TagType.TAG_TYPE_ASSIST_TOWER)
            BattleManager.Instance.agentManager.FindAgentById(name)?.agentController?.OnTap();
    }

    /// <summary>The point of the interface that lies over a point of the map.</summary>
    public static Vector3 RefreshHpPos(Vector3 position) =>
        Camera.Main is { } camera ? new(Interface.ToWorld(camera.WorldToScreen(position).AsVector2()), 0) : default;

    /// <summary>
    /// The point over a figure's head. On the picture that is straight above the feet, as all figures face who looks at them; only a pole
    /// would lean away from the middle.
    /// </summary>
    public static Vector3 PlaceAbove(Vector3 feet, Vector3 height) =>
        RefreshHpPos(feet + height) with { X = RefreshHpPos(feet).X };

    /// <summary>What a hero who stands there covers on the interface.</summary>
    public static Box FigureOf(Vector3 feet)
    {
        var place = RefreshHpPos(feet);
        var size = FigureSize * UnitAt(feet);
        return new(place.X - size.X / 2, place.Y, size.X, size.Y);
    }

    /// <summary>How long a unit of the map is on the interface, for whoever stands there.</summary>
    public static float UnitAt(Vector3 feet) => RefreshHpPos(feet + Vector3.UnitX).X - RefreshHpPos(feet).X;

    public static bool OutScreenRange(Vector3 p) => MathF.Abs(p.X) > FieldReach || MathF.Abs(p.Z) > FieldReach;

    public static void SetTagAndLayer(SceneObject o, string name) => (o.Tag, o.Layer) = (name, name);

    /// <summary>Returns a hero's model to the pool, without its controller.</summary>
    public static void ReclaimHeroObj(string path, SceneObject? model)
    {
        model?.Get<AgentBaseController>()?.Dismiss();
        EntityMgr.ReclaimObject(path, model);
    }
}
