#pragma once
#include "foundation/gearlib/Singleton.h"
#include "server/ABHttpManager.h"

#include <map>
#include <typeindex>

namespace QuillbayTemplate {

// Posts one kind of single record, each once: it knows the address, and what the record has to tell of the lesson.
class BaseReporter : public Object {
public:
    void Report(Shared<BaseRequestData> data); // none: a new one

protected:
    virtual std::string ReportUrl() const = 0;
    virtual Shared<BaseRequestData> NewData() const = 0;
    virtual void SetReportData(BaseRequestData& data) = 0;
    virtual void ReportErr(Shared<BaseRequestData> data);
    virtual void ReportSuccess(Shared<BaseRequestData> data);
};

template<class T>
class ReporterOf : public BaseReporter {
protected:
    Shared<BaseRequestData> NewData() const override { return std::make_shared<T>(); }
    void SetReportData(BaseRequestData& data) override
    {
        if (T* own = dynamic_cast<T*>(&data))
            Fill(*own);
    }
    virtual void Fill(T& data) = 0;
};

// The one reporter of each kind: ReportManager::instance().Report<XfReporter>();
class ReportManager : public GearLib::Singleton<ReportManager> {
public:
    template<class T>
    Ptr<T> Report(Shared<BaseRequestData> data = nullptr)
    {
        Own<BaseReporter>& reporter = ReporterPools[typeid(T)];
        if (!reporter)
            reporter = Make<T>();
        reporter->Report(std::move(data));
        return GetReporter(typeid(T)).As<T>();
    }
    Ptr<BaseReporter> GetReporter(std::type_index type) const // null before its first report
    {
        const auto found = ReporterPools.find(type);
        return found == ReporterPools.end() ? nullptr : Ptr<BaseReporter>(found->second);
    }

private:
    std::map<std::type_index, Own<BaseReporter>> ReporterPools;
};

}
