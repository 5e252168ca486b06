using System.Globalization;
using Gloamcraft.Battle;

namespace Gloamcraft.BattleView;

/// <summary>
/// The pools of unused views, one per template. The views stay in the scene, disabled, until the battle is cleared.
/// </summary>
public static class ViewPool
{
    /// <summary>The key consists of the path format and the name. A null value means that there is no such template.</summary>
    private static readonly Dictionary<(string Format, string Name), Pool?> Pools = [];

    /// <summary>
    /// The parent of all views, which is destroyed together with them. Without it, views are root objects of the current
    /// scene.
    /// </summary>
    public static SceneObject? Home { get; set; }

    public static string TemplatePath(string format, string name) => string.Format(CultureInfo.InvariantCulture, format, name);

    public static Pool? GetPool(string? format, string? name)
    {
        if (string.IsNullOrEmpty(format) || string.IsNullOrEmpty(name))
            return null;
        if (!Pools.TryGetValue((format, name), out var pool))
        {
            Pools[(format, name)] = pool = NResources.Load<SceneObject>(TemplatePath(format, name)) is { } found
                ? new Pool(found)
                : null;
        }
        return pool;
    }

    public static Pool? GetPool(ViewableBattleObject battleObject) => GetPool(battleObject.TemplatePath, battleObject.Name);

    public static SceneObject? LoadTemplate(ViewableBattleObject battleObject) => GetPool(battleObject)?.Template;

    public static T? LoadTemplate<T>(ViewableBattleObject battleObject)
        where T : class => LoadTemplate(battleObject)?.GetComponent<T>();

    /// <summary>
    /// Returns null for an object that has no visual representation. If the template is missing, an empty view is returned.
    /// </summary>
    public static BattleObjectView? Fetch(ViewableBattleObject battleObject, bool activate, bool isPreview)
    {
        if (string.IsNullOrEmpty(battleObject.TemplatePath) || string.IsNullOrEmpty(battleObject.Name))
            return null;
        if (GetPool(battleObject) is not { } pool || pool.Template.GetComponent<BattleObjectView>() == null)
            return CreateDummy(battleObject);
        var view = pool.Fetch(battleObject.InterpolatedPosition()).GetComponent<BattleObjectView>()!;
        view.IsPreview = isPreview;
        if (activate)
        {
            view.Data = battleObject;
            view.ViewActivated();
        }

        return view;
    }

    public static void Clear() => Pools.Clear();

    public static SceneObject NewHome(string name) => Home.Alive() ? new SceneObject(name, Home) : new SceneObject(name);

    private static BattleObjectView CreateDummy(ViewableBattleObject battleObject) =>
        new SceneObject(battleObject.Name!).AddComponent<BattleObjectView>();

    public sealed class Pool(SceneObject template)
    {
        private readonly Stack<VfxPoolingData> idle = [];

        public SceneObject Template { get; } = template;

        public SceneObject Fetch(Vector3 position)
        {
            var instance = VfxPoolingData.TakeIdle(idle) ?? Create();
            instance.Transform.Position = position;
            return instance.SceneObject;
        }

        internal void Release(VfxPoolingData instance) => idle.Push(instance);

        private VfxPoolingData Create()
        {
            var instance = NTools.InstantiateTemplate(Home.OrNull(), Template).AddComponentIfDoesntExist<VfxPoolingData>();
            instance.Transform.Rotation = Quaternion.Identity;
            instance.ParentPool = this;
            return instance;
        }
    }
}
