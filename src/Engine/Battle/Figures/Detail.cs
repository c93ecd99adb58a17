namespace Sixways.Engine.Battle;

/// <summary>How finely a mesh is cut.</summary>
internal enum Detail
{
    /// <summary>The many small figures of a battle: fewer sides, and no shapes marked "fine".</summary>
    Battle,

    /// <summary>As the recipe says; for scenery.</summary>
    Plain,

    /// <summary>A figure that fills a window: round parts get more sides.</summary>
    Close,
}
